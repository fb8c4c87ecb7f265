import { type Cue, cue, doneTo, named, wishFor } from "../cue.ts";
import type { Description } from "../description.ts";
import { jump } from "../intents.ts";
import { digits, ZUMI_NUMBER } from "../slots.ts";
import type { Utterance } from "../utterance.ts";
import { DIGITS, HOW, LOOK, OPEN, PAGE, QUESTION, SOMEONE } from "../vocabulary.ts";

interface Page {
  route: string;
  /** What the page is called. The first name in each language is plain words, and stands on its card. */
  en: string;
  zh: string;
  /** Words that mean this page in any wish. */
  topic?: string;
  /** What people go there to do or to find out. */
  cues?: Cue[];
}

const deed = (needs: string[], ...may: string[]) => cue(needs, { may: [...may, HOW] });
const question = (...needs: string[]) => cue(needs, { may: [LOOK, QUESTION] });

const CHANGE =
  "change|edit|update|set( up)?|choose|pick|upload|replace|customi[sz]e|design|new|different|another|更?换|[修更]?改|编辑|设置|上传|选择?|设计|新";
const VERIFY = "verify|bind|link|add|set up|upload|enable|绑定?|验证|上传|开启|设置";
const MY_AI = "(my ?ai|ai|assistant)('s)?";
const SUM = "\\$?[\\d.,]+[ 个]?(块钱?|元)?|more|一?[点些笔]";
const MONEY = "money|funds|quons?|钱(?!包)";
const PURSE = "wallet|account|balance|into|钱包|账户|[给往里]";

const PAGES: Page[] = [
  {
    route: "/home/wallet/myai",
    en: "AI wallet|(my ?)?ai('s)?( execution)? wallet",
    zh: "AI 钱包|(my ?)?ai的?(执行)?钱包",
    cues: [
      deed([`${MY_AI} ?(wallet|钱包)`, "top up|fund|recharge|充值|充钱"], "给"),
      deed(["(ai|execution) contract|sign the contract|签署?(执行)?合约"], "sign"),
      deed(["spending (limits?|caps?)|消费额度|限额|授权", "set|change|设置|修改"], MY_AI),
      deed([`authori[sz]e ${MY_AI}|授权${MY_AI}`], "spend"),
    ],
  },
  { route: "/home/wallet", en: "wallet|(main|quon) ?wallet", zh: "钱包|主钱包|quon钱包" },
  {
    route: "/home/wallet/transfer",
    en: "transfers|transfer",
    zh: "转账",
    topic: "(send|transfer|wire) .{0,20}quons?|转[账钱]|[打汇][点些笔]?[钱款]",
    cues: [
      deed(
        [MONEY, "send( [a-z]+(?= \\$?\\d))?|give(?= (?!me ).*\\d)|transfer|转账?|打"],
        "to [\\w: ]{1,30}|给[^ ]{1,8}",
        SOMEONE,
        SUM,
      ),
      deed(
        ["make a transfer|transfer(?= to some)|pay (someone|a friend)|转个?[账帐]|转(?=\\d)"],
        SOMEONE,
        SUM,
      ),
      deed(
        ["(send|transfer|wire|pay)( [a-z]+| my [a-z]+)? \\$?\\d[\\d.,]*(?! me)"],
        "to [a-z]+$|back|dollars|bucks",
        SOMEONE,
      ),
    ],
  },
  {
    route: "/home/wallet/quon-recharge",
    en: "recharge|top[- ]?up",
    zh: "充值",
    topic: "(more|buy|add) .{0,8}quons?|(?<!话费|手机)充值(?!话费)|[充买].{0,4}quon",
    cues: [
      deed(["quons?", "buy|purchase|get|购?买|充值?"], SUM),
      deed(["top[- ]?up|top (me|it|my \\w+) up|recharge|充[个点]?[值钱]|充(?=\\d)"], PURSE, MONEY, SUM),
      deed([MONEY, "add|deposit|put|load"], PURSE, SUM, "in"),
    ],
  },
  {
    route: "/home/wallet/main/history",
    en: "wallet history|(transaction|payment|transfer) history|(recent |latest |past )?(transactions|payments)",
    zh: "交易记录|(最近的?)?(钱包|交易|收支|消费|转账)的?(明细|记录|流水)|账单|流水",
    topic: "my (recent )?(transactions|payments)|(交易|收支|消费|转账)(明细|记录)",
    cues: [
      cue(
        [
          "(what|how much|where) (did|have) i (spen[dt]|pay|paid)|where (did|has) my money (go|gone)|我.*(花了多少钱?|钱都?花[在到]?哪[里儿]?)",
        ],
        {
          may: [LOOK, QUESTION, "my money|for|last (week|month)|yesterday"],
        },
      ),
    ],
  },
  {
    route: "/home/me/kyc",
    en: "identity checks|identity check|kyc( level| status| verification)?|(identity|id|account) verification|verification( status)?",
    zh: "实名认证|身份(认证|验证)|kyc(认证|等级|状态)?|实名|认证(中心|等级|状态)?",
    topic: "kyc|(identity|id) verification|实名(认证)?|身份(认证|验证)",
    cues: [
      deed([
        "verify (my (identity|account)|myself)|get (kyc )?verified|am i verified|(验证|认证)(我的)?身份|我实名(认证)?了吗",
      ]),
      deed(
        ["kyc( level|认证|等级)?|(identity|id) (checks?|verification)|实名(认证)?|身份(认证|验证)"],
        "do(?! i)|start|complete|finish|pass|upgrade|进行|完成|开始|提升|[去做弄]",
      ),
    ],
  },
  {
    route: "/home/me/kyc/phone",
    en: "phone verification",
    zh: "手机认证",
    cues: [deed(["(phone|mobile)( number)?|手机(号码?)?", VERIFY])],
  },
  {
    route: "/home/me/kyc/document",
    en: "ID documents|id document",
    zh: "证件认证",
    cues: [deed(["id( card| document)?|passport|身份证|护照|证件", VERIFY])],
  },
  {
    route: "/home/me/kyc/biometric",
    en: "biometrics",
    zh: "生物识别",
    cues: [deed(["fingerprint|face id|biometrics|(指纹|面容|人脸|生物)(识别|登录)?", VERIFY])],
  },
  {
    route: "/home/me/forgot",
    en: "password reset",
    zh: "找回密码",
    cues: [
      deed(
        [
          "password|密码",
          "reset|change|recover|(i )?(forgot(ten)?|lost|(can|do) not remember)|重置|找回|修?改|我?忘[记掉]?了?|不记得了?|[想记]不起来?了?|记不[住清]了?",
        ],
        "login|account|zumi|登[录陆]|账[号户]",
      ),
    ],
  },
  {
    route: "/home/dial",
    en: "dial pad|dialpad|dial|diall?er|keypad",
    zh: "拨号盘|拨号(键盘)?",
    cues: [
      deed(["((phone|voice|video|translated) )?call", "make|start|place"], SOMEONE),
      deed(["call|dial|phone|ring", SOMEONE]),
      cue(["call (?!(me|it|us|off|out|in|options?|cent(er|re)|stack)\\b)[a-z]+"], {
        may: ["(can|could) you|please|for me|now"],
        plain: true,
      }),
      deed(["(拨打?|打)个?(语音|视频)?电话|(发起)?(语音|视频|翻译)通话|发起通话"], SOMEONE),
    ],
  },
  {
    route: "/home/profile/avatar",
    en: "My AI avatar|(my ?ai|ai|assistant)('s)? (avatar|look)",
    zh: "My AI 形象|(my ?)?ai(分身)?的?(形象|头像)",
    cues: [
      deed(["avatar|look|picture|appearance|形象|头像", `${MY_AI}(分身)?|your|你的|给你`, CHANGE], "给"),
    ],
  },
  {
    route: "/home/avatar-editor",
    en: "avatar editor|avatar|profile (picture|photo|pic)",
    zh: "头像编辑|头像(设置)?",
    topic: "my (avatar|profile (picture|photo|pic))|我的头像",
    cues: [
      ...doneTo("my avatar|profile (picture|photo|pic|image)|头像", CHANGE, [
        HOW,
        "one|to [\\w ]{1,30}|[张掉]|好看的",
      ]),
      deed(["avatar|my (picture|photo)", CHANGE], "to [\\w ]{1,30}"),
    ],
  },
  {
    route: "/voice-clone-record",
    en: "voice cloning|voice clone",
    zh: "声音克隆|语音克隆",
    topic: "voice (clon(e|ing)|model)|clone of my voice|[声语]音(克隆|模型)|克隆.{0,4}声音",
    cues: [
      deed(["voice|声音", "clone|record|learn|copy|克隆|录制?|学习?|复刻"], "own|我?自己"),
      deed(
        ["(in|with|use) my (own )?voice|用我(自己)?的声音", "speak|talk|answer|说话|回答|朗读"],
        `${MY_AI}|you|make|have|[让你]`,
      ),
    ],
  },
  { route: "/home/messages", en: "messages|chats|inbox", zh: "消息|(消息|聊天)列表" },
  {
    route: "/home/messages/chat/new",
    en: "new chat",
    zh: "新建聊天",
    cues: [deed(["group( chat)?|chat|聊天|群聊?", "start|create|set up|发起|新建|创建|建|拉"], "new")],
  },
  { route: "/home/apps", en: "apps|apps? hub", zh: "应用中心|应用" },
  {
    route: "/home/mall",
    en: "mall|shop|store",
    zh: "商城|商店",
    cues: [
      deed(["(go|take me|do some) shopping|buy something (in|from) the (mall|shop)|去?(购物|买点?东西)"]),
    ],
  },
  {
    route: "/home/mall/orders",
    en: "orders|order history|purchases|(what|things|stuff|items) i (have )?(ordered|bought)",
    zh: "订单|购买记录|我买的东西",
    topic: "my orders?|订单",
    cues: [
      cue(
        [
          "my (order|purchase|package|parcel)s?|订单|我买的东西|我的(快递|包裹)",
          "where|when|track|status|ship(ped)?|arrived?|到哪[里儿]?|发货|物流|状态",
        ],
        {
          may: [LOOK, QUESTION, "will|been"],
        },
      ),
    ],
  },
  {
    route: "/home/mall/creator-center",
    en: "creator centre|creator center",
    zh: "创作者中心",
    cues: [
      deed(["(open|start|set up) (a|my own) (shop|store)|manage my (shop|store)|开个?店铺?|管理我?的?店铺"]),
    ],
  },
  { route: "/home/apps/marketplace", en: "number market|(number )?marketplace", zh: "号码市场|号码商城" },
  {
    route: "/home/me/numbers",
    en: "numbers",
    zh: "号码",
    cues: [question("(zumi )?numbers|号码?", "do i (own|have|hold)|名下|持有|我有(哪些|几个)")],
  },
  { route: "/home/create", en: "feed|feeds|create page", zh: "创作中心|创作" },
  {
    route: "/home/arena",
    en: "arena",
    zh: "竞技场|擂台",
    cues: [deed(["contestants?|选手", "vote|投个?票"], "for|favou?rite|[给去]")],
  },
  { route: "/home/profile", en: "profile|account", zh: "个人主页|个人中心|个人资料" },
  {
    route: "/home/profile/points",
    en: "points",
    zh: "积分",
    cues: [question("points|积分", "how many|多少", "i|my|我")],
  },
  { route: "/home/vip", en: "VIP", zh: "VIP|会员中心" },
  {
    route: "/home/invite",
    en: "invitations|(invit(e|ation)|referral) (link|code)|invit(e|ation)",
    zh: "邀请|邀请(码|链接)",
    topic: "(invite|referral) (link|code)|邀请(码|链接)",
    cues: [
      deed(["invite|邀请", "friends?|someone|people|好友|朋友|别人"], "join|zumi|注册|加入"),
      deed(
        ["invite|邀请|拉", "(to|join|on) (zumi|the app|this app)|(注册|加入|[来用])zumi", SOMEONE],
        "to|[来用]",
      ),
      cue(["invite|邀请", HOW], { refersTo: "friends?|好友|朋友" }),
    ],
  },
  {
    route: "/home/notifications",
    en: "notifications",
    zh: "通知",
    cues: [question("(new )?notifications|新?通知", "any|有没有|吗")],
  },
  { route: "/home/settings", en: "settings", zh: "设置" },
  {
    route: "/home/feedback",
    en: "feedback",
    zh: "意见反馈|反馈",
    topic: "(submit|leave|send) .{0,8}feedback|report an? (bug|problem)|反馈(?=.*(问题|bug|意见))|意见反馈",
    cues: [
      deed([
        "(give|send|leave) (some )?feedback|report an? (bug|problem|issue)|(make|file) a complaint|投诉|有个(意见|建议)想?提?|提个?(意见|建议)(反馈)?|反馈一?个?(问题|bug)",
      ]),
    ],
  },
];

/** The card has only Chinese words of its own, so for a request in English its name speaks both. */
function open(route: string, en: string, zh: string, { chinese }: Utterance) {
  return jump("page.open", chinese ? `打开${zh}` : `Open ${en} · 打开${zh}`, route);
}

function describePage({ route, en, zh, topic, cues = [] }: Page): Description {
  const [nameEn = en] = en.split("|");
  const [nameZh = zh] = zh.split("|");
  // A name that begins a longer one must not be taken first.
  const called = `(?:${en}|${zh})(?![设码链编])`.toLowerCase();
  return {
    name: `page.open:${route}`,
    about: `open the page "${nameEn}", or do what is done there`,
    examples: [`Open my ${nameEn}`, `打开${nameZh}`],
    cues: [
      cue(
        [
          called,
          `${OPEN}|set up|(what (is|are)|get|give me|send me)(?= my)|发给?我|(?<=我的.+)是(多少|什么)`,
        ],
        { may: [PAGE, HOW, "settings|info"] },
      ),
      named(called),
      ...cues,
      ...(topic ? [wishFor([topic], OPEN, PAGE)] : []),
    ],
    answer: (_, utterance) => open(route, nameEn, nameZh, utterance),
  };
}

export const pages: Description[] = [
  {
    name: "page.open:call",
    about: "call a Zumi number",
    examples: ["Call 21150001234", "打给 21150001234"],
    slots: { to: digits(ZUMI_NUMBER) },
    cues: [cue([DIGITS, "call|dial|phone|ring|呼叫|拨打|打个?电话|打给"], { may: ["给"] })],
    // The number is only filled in: the user starts the call.
    answer: ({ to }, utterance) =>
      open(to ? `/home/dial?to=${to}` : "/home/dial", "dial pad", "拨号盘", utterance),
  },
  ...PAGES.map(describePage),
];
