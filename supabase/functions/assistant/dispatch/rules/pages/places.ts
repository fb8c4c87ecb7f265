import { asked, askedExactly, type Cue, exactly, likely, named, surely } from "../../cue.ts";
import { HAO, LOOK, OPEN } from "../../vocabulary.ts";
import { anyOf } from "../../words.ts";

import { deed, describePage, type Page } from "./page.ts";

const MAIL = "e-?mails?|mails|mail(box)?|gmail|邮[件箱]";

/** An order to the delegate. "I don't answer mails" is none, and "don't answer that mail" is advice that is asked for. */
const STOP_ANSWERING: Cue = {
  ...exactly(
    [
      `${MAIL}|auto(matic)?[- ]?repl(y|ies)|delegate`,
      anyOf(
        "(stop|quit) (answering|replying to)|(do not|never) (answer|reply to)|(turn|switch) off|disable",
        "(别|不要|不[准许]|停止)再?(自动)?([帮替]我)?回复?|关[掉闭]",
      ),
    ],
    {
      may: ["any(body|more)?|all|automatically|ai|自动(回复)?|分身|了"],
      unless: "^i (?!want|need)|this|that|h(is|er)|[这那他她]",
    },
  ),
  leeway: { wish: 0, bare: 0, refusal: 0 },
};

const PAGES: Page[] = [
  { route: "/home/apps", en: "apps|apps? hub", zh: "应用中心|应用" },
  {
    route: "/home/mall",
    en: "mall|shop|store",
    zh: "商城|商店",
    cues: [
      likely(["the (mall|shops?|store)", "browse|take me|show me|look a?round|what .+ has|what is in"], {
        may: [OPEN],
      }),
      askedExactly([
        "what is in the (shop|mall|store)|看看?有什么(东西)?卖|please shop$|(go|take me|do some) shopping|buy something (in|from) the (mall|shop)|去?(购物|买点?东西)",
      ]),
    ],
  },
  {
    route: "/home/mall/orders",
    en: "orders|order history|purchases|(what|things|stuff|items) i (have )?(ordered|bought)",
    zh: "订单|购买记录|我买的东西",
    cues: [
      asked(
        [
          anyOf(
            "(my|that) (\\w+ )?(order|purchase|package|parcel)s?|order i placed",
            "i (have )?(ordered|bought)",
            "订单|买的东西|(我的|查)(快递|包裹)|下过?的那?个?单|待[收发]货",
          ),
          `${OPEN}|${LOOK}|where|track|status|ship(ped)?|go through|arrived?|到哪|到了|发货|物流|状态`,
        ],
        { may: ["mall|商城"] },
      ),
    ],
  },
  {
    route: "/home/mall/creator-center",
    en: "creator center|creator centre",
    zh: "创作者中心",
    cues: [
      deed(["(open|start|set up) (a|my own) (shop|store)|manage my (shop|store)|开个?店铺?|管理我?的?店铺"]),
    ],
  },
  { route: "/home/apps/marketplace", en: "number market|(number )?marketplace", zh: "号码市场|号码商城" },
  {
    route: "/home/apps/letterloom",
    en: "mail assistant|letterloom",
    zh: "邮件助手|letterloom",
    cues: [
      STOP_ANSWERING,
      named(MAIL),
      askedExactly(
        [
          `${MAIL}|letterloom`,
          anyOf(
            OPEN,
            "connect|link|bind|add|set up|unlink|unbind|disconnect|read|summari[sz]e|answer|reply to|any|do i have|did i get",
            "绑定?|连接?|关联|添加|设置|解绑|读|总结|汇总|回复?|有没有|里有|有.*[吗没]|收到",
          ),
        ],
        {
          may: ["accounts?|assistant|unread|账[户号]|助手|未读|一?[下封]|几"],
          // No mailbox, but a mail that is pasted into the chat, or the address with which the user signs in.
          unless: "(this|that|following) (e-?)?mail|below|这[封个]?邮件|下面|验证|[更换]|注册|登录",
        },
      ),
    ],
  },
  {
    route: "/home/me/numbers",
    en: "numbers",
    zh: "号码",
    cues: [
      askedExactly(["my (own )?zumi (number|id)|我的zumi ?(号码?|id)"]),
      asked([
        `(zumi )?numbers|${HAO}`,
        "i (own|hold)|do i have|my (zumi )?numbers|my name|名下|持有|手上|我都?有(哪|几)",
        `${OPEN}|${LOOK}|what|which|how many|哪|几|多少`,
      ]),
    ],
  },
  {
    route: "/home/meeting",
    en: "meetings|(ai|video|online) meetings?",
    zh: "会议|(ai|视频|线上)会议",
    cues: [
      likely(
        [
          anyOf(
            "(start|schedule|set up|create|arrange|plan|book|host|hold|open|join) (an?|my|the) ((new|video|online|zumi|quick) )*(meeting|conference)(?! (room|notes|call|agenda))",
            "(发起|创建|新建|预约|预定|安排|召开|开|加入|进入?)一?[个场次]?新?的?(视频|线上|在线)?会议(?!室|纪要|记录)",
          ),
        ],
        {
          may: [
            "(with|for|at|on|about) .+|tomorrow|today|tonight|now|next \\w+|[跟和].+一起|[今明后]天.{0,6}|下周.?",
          ],
        },
      ),
    ],
  },
  { route: "/home/create", en: "feed|feeds|create page", zh: "创作中心|创作" },
  {
    route: "/home/arena",
    en: "arena",
    zh: "竞技场|擂台",
    cues: [
      surely(["(the|zumi) arena|竞技场|擂台", OPEN]),
      deed(["contestants?|选手", "vote|投个?票"], "for|favou?rite|[给去]"),
    ],
  },
];

export const placePages = PAGES.map(describePage);
