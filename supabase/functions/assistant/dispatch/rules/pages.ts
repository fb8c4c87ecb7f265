import { jump } from "../intents.ts";
import { HOW, OPEN, rule } from "../rule.ts";
import type { Utterance } from "../utterance.ts";

interface Page {
  route: string;
  /** What the page is called. The first name in each language is plain words, and stands on its card. */
  en: string;
  zh: string;
  /** What people go there to do. */
  deeds?: string[];
}

const CHANGE_EN =
  "(change|edit|update|set( up)?|choose|pick|upload|customi[sz]e|design) (my |an? |the )?(new )?";
const CHANGE_ZH = "(更?换|[修更]?改|编辑|设置|上传|选择?|设计)一?[个张下]?(我的)?新?";
const VERIFY_EN = "(verify|bind|link|add|set up|upload) (my |an? )?";
const MY_AI = "(my ?ai|ai|assistant)";
const MONEY = "(some |\\$?[\\d.,]+ ?)?(money|funds|quons?)";

const PAGES: Page[] = [
  { route: "/home/wallet", en: "wallet|(main|quon) ?wallet", zh: "钱包|主钱包|quon钱包" },
  {
    route: "/home/wallet/myai",
    en: "AI wallet|(my ?)?ai('s)?( execution)? wallet",
    zh: "AI 钱包|(my ?)?ai的?(执行)?钱包",
    deeds: [
      `(top up|fund|recharge) (my |the )?${MY_AI} wallet|sign the( ai| execution)? contract`,
      `(set|change) (my |the )?(${MY_AI}('s)? )?spending (limits?|caps?)|authori[sz]e ${MY_AI}( to spend)?`,
      `给?${MY_AI}钱包充值|充值${MY_AI}钱包|签署?(执行)?合约|(设置|修改)(${MY_AI}的?)?(授权|消费额度|限额)|授权${MY_AI}`,
    ],
  },
  {
    route: "/home/wallet/transfer",
    en: "transfers|transfer",
    zh: "转账",
    deeds: [
      `(send|transfer) ${MONEY}( to [\\w: ]{1,30})?|send (my )?\\w+ ${MONEY}|make a transfer|pay (someone|a friend)`,
      "([给向][^,]{1,12})?(转个?[账帐]|转点?钱|打钱|转账?[\\d.]+[ 个]?(quon|块|元))(给[^,]{1,12})?",
    ],
  },
  {
    route: "/home/wallet/quon-recharge",
    en: "recharge|top[- ]?up",
    zh: "充值",
    deeds: [
      "(buy|purchase|get) (some |more |[\\d.,]+ )?quons?|(top up|recharge)( (my )?(wallet|account|balance|quon))?",
      `(add|deposit) ${MONEY}( (to|into) my (wallet|account))?`,
      "(给?(我的)?(钱包|账户))?(充个?值|充点?钱)([\\d.]+[ 个]?)?(quon)?|充值钱包|(购?买|充)(一?[点些]|[\\d.]+[ 个]?)?quon",
    ],
  },
  {
    route: "/home/wallet/main/history",
    en: "wallet history|(transaction|payment|transfer) history|(recent )?transactions",
    zh: "交易记录|(钱包|交易|收支|消费|转账)的?(明细|记录|流水)|账单|流水",
  },
  {
    route: "/home/me/kyc",
    en: "identity checks|identity check|kyc( level| status| verification)?|(identity|id|account) verification|verification( status)?",
    zh: "实名认证|身份(认证|验证)|kyc(认证|等级|状态)?|实名|认证(中心|等级|状态)?",
    deeds: [
      "verify (my (identity|account)|myself)|get (kyc )?verified|am i verified",
      "(do|start|complete|finish|pass|upgrade) (my |the )?(kyc( level)?|(identity|id) (checks?|verification))",
      "去?(做个?|进行|完成|开始|提升)(实名(认证)?|身份(认证|验证)|kyc(认证|等级)?)|(验证|认证)(我的)?身份|我实名(认证)?了",
    ],
  },
  {
    route: "/home/me/kyc/phone",
    en: "phone verification",
    zh: "手机认证",
    deeds: [`${VERIFY_EN}(phone|mobile)( number)?`, "(绑定?|验证)(我的)?手机(号码?)?"],
  },
  {
    route: "/home/me/kyc/document",
    en: "ID documents|id document",
    zh: "证件认证",
    deeds: [`${VERIFY_EN}(id( card| document)?|passport)`, "(上传|验证)(我的)?(身份证|护照|证件)"],
  },
  {
    route: "/home/me/kyc/biometric",
    en: "biometrics",
    zh: "生物识别",
    deeds: [
      "(bind|add|enable|set up) (my |an? )?(fingerprint|face id|biometrics)",
      "(绑定|开启|设置)(我的)?(指纹|面容|人脸|生物)(识别|登录)?",
    ],
  },
  {
    route: "/home/me/forgot",
    en: "password reset",
    zh: "找回密码",
    deeds: ["(reset|change|(i )?forgot) (my )?password", "(重置|修?改|我?忘记?了?)(我的)?密码"],
  },
  {
    route: "/home/dial",
    en: "dial pad|dialpad|dial|diall?er|keypad|phone",
    zh: "拨号盘|拨号(键盘)?",
    deeds: [
      "(make|start|place) an? ((phone|voice|video|translated) )?call( to (my )?\\w+)?",
      "(call|dial|phone|ring) (a friend|a number|my \\w+|someone|somebody)|call (?!(me|it|us|off|out|in|options?|cent(er|re)|stack)$)[a-z]+",
      "([给跟和][^,]{1,8})?((拨打?|打)个?(语音|视频)?电话|(发起)?(语音|视频|翻译)通话)(给[^,]{1,8})?|发起通话",
    ],
  },
  {
    route: "/home/profile/avatar",
    en: "My AI avatar|(my ?ai|ai|assistant)('s)? (avatar|look)",
    zh: "My AI 形象|(my ?)?ai(分身)?的?(形象|头像)",
    deeds: [
      `${CHANGE_EN}(${MY_AI}('s)?|your) (avatar|look|picture|appearance)`,
      `${CHANGE_ZH}(${MY_AI}(分身)?|你)的?(形象|头像)|给(${MY_AI}|你)${CHANGE_ZH}(形象|头像)`,
    ],
  },
  {
    route: "/home/avatar-editor",
    en: "avatar editor|avatar|profile (picture|photo|pic)",
    zh: "头像编辑|头像(设置)?",
    deeds: [
      `(${CHANGE_EN}|a new )(avatar|profile (picture|photo|pic|image))( to [\\w ]{1,30})?|change my (picture|photo)`,
      `${CHANGE_ZH}头像|把(我的)?头像[换改][了掉]?`,
    ],
  },
  {
    route: "/voice-clone-record",
    en: "voice cloning|voice clone",
    zh: "声音克隆|语音克隆",
    deeds: ["(clone|record|learn) my (own )?voice", "(克隆|录制?|学习?|复刻)(我|自己)?的?声音"],
  },
  { route: "/home/messages", en: "messages|chats|inbox", zh: "消息|(消息|聊天)列表" },
  {
    route: "/home/messages/chat/new",
    en: "new chat",
    zh: "新建聊天",
    deeds: ["(start|create) a (new )?(group|group chat|chat)", "(发起|新建|创建|建|拉)一?个?(聊天|群聊?)"],
  },
  { route: "/home/apps", en: "apps|apps? hub", zh: "应用中心|应用" },
  {
    route: "/home/mall",
    en: "mall|shop|store",
    zh: "商城|商店",
    deeds: ["go shopping|browse the mall", "去?(购物|买点?东西)|逛逛?商城"],
  },
  { route: "/home/mall/orders", en: "orders|order history|purchases", zh: "订单|购买记录" },
  { route: "/home/mall/creator-center", en: "creator centre|creator center", zh: "创作者中心" },
  {
    route: "/home/apps/marketplace",
    en: "number market|(number )?marketplace|market",
    zh: "号码市场|号码商城",
  },
  { route: "/home/me/numbers", en: "numbers", zh: "号码" },
  { route: "/home/create", en: "feed|feeds|create page", zh: "创作中心|创作" },
  { route: "/home/arena", en: "arena", zh: "竞技场|擂台" },
  { route: "/home/profile", en: "profile|account", zh: "个人主页|个人中心|个人资料" },
  { route: "/home/profile/points", en: "points", zh: "积分" },
  { route: "/home/vip", en: "VIP", zh: "VIP|会员中心" },
  {
    route: "/home/invite",
    en: "invitations|invit(e|ation)",
    zh: "邀请",
    deeds: ["invite (a friend|(my )?friends)", "邀请(好友|朋友)"],
  },
  { route: "/home/notifications", en: "notifications", zh: "通知" },
  { route: "/home/settings", en: "settings", zh: "设置" },
  { route: "/home/feedback", en: "feedback", zh: "意见反馈|反馈", deeds: ["(give|send) feedback"] },
];

/** The card has only Chinese words of its own, so for a request in English its name speaks both. */
function open(route: string, en: string, zh: string, { chinese }: Utterance) {
  return jump("page.open", chinese ? `打开${zh}` : `Open ${en} · 打开${zh}`, route);
}

function pageRule({ route, en, zh, deeds = [] }: Page) {
  const [nameEn = en] = en.split("|");
  const [nameZh = zh] = zh.split("|");
  const phrasings = [
    `(${HOW.en}${OPEN.en}|(where('s| is| are) |what('s| is| are) (?=my ))?(the |my )?)(${en})( page| screen| settings| info)?`,
    `(${HOW.zh}${OPEN.zh}|我的)?(${zh})(页面?|界面)?(在哪[里儿]?|怎么(打开|进|弄|做))?`,
    `${HOW.zh}(${zh})`,
    ...deeds.map((deed) => `${HOW.en}${HOW.zh}(${deed})`),
  ];
  return rule(phrasings, (_, utterance) => open(route, nameEn, nameZh, utterance));
}

export const pageRules = [
  ...PAGES.map(pageRule),
  // The number is only filled in: the user starts the call.
  rule(
    ["(call|dial|phone) {number:to}", "(呼叫|拨打|打(电话)?给){number:to}", "给{number:to}打个?电话"],
    ({ to }, utterance) => open(`/home/dial?to=${to}`, "dial pad", "拨号盘", utterance),
  ),
];
