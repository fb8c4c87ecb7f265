import { asked, type Cue, exactly, surely, told } from "../../cue.ts";
import { HOW, OPEN, WANT } from "../../vocabulary.ts";
import { anyOf } from "../../words.ts";

import { deed, describePage, MY_AI, type Page } from "./page.ts";

const CHANGE = anyOf(
  "change|edit|update|set( up)?|choose|pick|upload|replace|redo|put up|swap|switch|customi[sz]e|new|different|another",
  "更?换|[修更]?改|编辑|设置|上?传|选择?|更?新",
);
const VERIFY = "verify|bind|link|add|set up|upload|enable|绑定?|验证|上传|开启|设置";
/** Whose password or settings they are, if not the user's in this app. */
const ELSEWHERE = "wi-?fi|router|e-?mail|bank|his|her|箱|银行|[他她]|second(ary)?|二级";
const MY_AI_ITSELF = "my ?ai(?! (avatar|call|wallet|chat|button))";
/** "Don't spend any more of my money" is an order to My AI; "I can't stop spending money" is none. */
const STOP_SPENDING: Cue = {
  ...exactly(
    [
      "money|quons?|authori[sz]ation|permission|花我?的?钱|授权|自动执行",
      anyOf(
        "(stop|quit) (spending|using|paying)|(do not|never) (spend|use|pay)|revoke|withdraw your",
        "(别|不要|不许|不准|停止)再?(乱?花|用)|撤[销回]|取消|关[闭掉]了?",
      ),
    ],
    { may: ["any(more)?|more|of|all|from|ai|all by yourself|automatically|自动|了"] },
  ),
  leeway: { wish: 0, howTo: 0, bare: 0, refusal: 0 },
};
const DO = `${OPEN}|${WANT}|${HOW}|do|done|start|complete|finish|进行|完成|开始|[做弄办]`;

const PAGES: Page[] = [
  {
    route: "/home/me/kyc",
    en: "identity checks|identity check|kyc( level| status| verification)?|(identity|id|account) verification|verification( status)?",
    zh: "实名认证|身份(认证|验证)|kyc(认证|等级|状态)?|实名|认证(中心|等级|状态)?",
    cues: [
      surely([
        "kyc|(identity|id|real[- ]name) (checks?|verification)|实名(认证)?|身份(认证|验证|审核)|认证身份",
        `${DO}|redo|pass|upgrade|提升|处理`,
      ]),
      surely([
        "my (identity|id|account)|myself|(?<=verify )me|who i am|身份|(?<=要)认证",
        "verify|verified|confirm(ed)?|prove|验证|认证|核验",
      ]),
      asked(["get (kyc )?verified|am i verified|我实名(认证)?了[吗没]"]),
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
      surely(["passwords?|密码", "reset|change|recover|new|update|重[置设]|找回|修?改|换"], {
        may: ["login|登[录陆]"],
        unless: ELSEWHERE,
      }),
      told(
        [
          "(my|the) (\\w+ )?pass(word|code)|密码",
          anyOf(
            "(^|i (have )?)(forgot(ten)?|lost|mislaid)|(can|do) not (remember|recall|know)|slipped my mind|out of my head",
            "忘[记掉]?了|忘记|不记得|[想记]不起来?|记不[住清得]",
          ),
        ],
        { may: ["i|login|登[录陆]|账[号户]"], unless: "e-?mail|邮箱|second(ary)?|二级" },
      ),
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
    cues: [
      surely([
        anyOf(
          "(my|the|new|different|change) avatar|profile (picture|photo|pic|image)",
          "(picture|photo) (on|for) my profile",
          "头像",
        ),
        CHANGE,
      ]),
      deed(["avatar|my (picture|photo)", CHANGE], "to [\\w ]{1,30}"),
    ],
  },
  {
    route: "/voice-clone-record",
    en: "voice cloning|voice clone",
    zh: "声音克隆|语音克隆",
    cues: [
      surely([
        "my (own )?voice|(?<=clone )voice|voice (clon(e|ing)|model|sample)|[声语嗓]音|音色",
        "clon(e|ed|ing)|copy|replica(te)?|digital version|专属|learn|train|sample|克隆|复[刻制]|模仿|学[习会]?|录制|录",
      ]),
      surely(
        [
          anyOf(
            "(sound|speak|talk)s? (just |exactly )?like me",
            "(speak|talk|answer|read) (\\w+ )?(in|with) my (own )?voice",
            "用我(自己)?的[声嗓]音",
          ),
        ],
        { may: ["learn|学会?|让|ai|说话"] },
      ),
      deed(["voice|声音", "record|录"], "own|自己"),
    ],
  },
  {
    route: "/home/profile",
    en: "profile|account",
    zh: "个人主页|个人中心|个人资料",
    // Its menu has the way to stop My AI and to the second password.
    cues: [
      STOP_SPENDING,
      deed([
        MY_AI_ITSELF,
        "stop|disable|deactivate|(turn|switch|shut) (off|down)|停[用止掉]|关[闭掉了]|禁用",
      ]),
      told([
        "second(ary)? pass(word|code)|二级密码",
        `${CHANGE}|reset|forg[eo]t(ten)?|lost|重[置设]|找回|忘[记掉]?了?`,
      ]),
    ],
  },
  {
    route: "/home/profile/points",
    en: "points",
    zh: "积分",
    cues: [asked(["my points|points (do |have )?i|积分", `${OPEN}|how many|多少`])],
  },
  { route: "/home/vip", en: "VIP", zh: "VIP|会员中心" },
  {
    route: "/home/settings",
    en: "settings|preferences",
    zh: "设置",
  },
];

export const accountPages = PAGES.map(describePage);
