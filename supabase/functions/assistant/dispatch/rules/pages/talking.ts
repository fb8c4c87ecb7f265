/*
 * Turns wishes to call, befriend, chat, invite, see notifications or give feedback into
 * descriptions that open the fitting page. Two descriptions are written by hand, since their
 * answers put a Zumi number from the text into the route. The others are plain data, a route with
 * its names and mostly some cues, which describePage makes into descriptions. All of them leave as
 * one list, the two with a number first.
 */
import { asked, exactly, likely, surely } from "../../cue.ts";
import type { Description } from "../../description.ts";
import { DIGITS, OPEN, SOMEONE } from "../../vocabulary.ts";
import { anyOf } from "../../words.ts";
import { numbersMeant } from "../../zumiNumbers.ts";

import { deed, describePage, open, type Page } from "./page.ts";

const callNumber: Description = {
  name: "page.open:call",
  about: "call a Zumi number",
  examples: ["Call 21150001234", "打给 21150001234"],
  cues: [surely([DIGITS, "call|dial|phone|ring|呼叫|拨打?|[打去]个?(视频|电话|视频电话)|打给|打过去"])],
  // The number is only filled in: the user starts the call.
  answer(_, utterance) {
    // The cue and numbersMeant read the text separately, so a match of the cue does not promise a
    // number here. Of several numbers only the first counts, and with none `to` is undefined.
    const [to] = numbersMeant(utterance);
    // With 21150001234 found, the route is /home/dial?to=21150001234; with none, the dial pad
    // opens empty instead of the request being refused.
    return open(to ? `/home/dial?to=${to}` : "/home/dial", "dial pad", "拨号盘", utterance);
  },
};

/**
 * Has no g flag, so test() keeps no position from one call to the next.
 */
const BEFRIENDS = /friend|contact|好友|朋友/i;

/**
 * The lookbehind in the cue keeps the friends of "add my friends to the group" from counting:
 * there they are added to something else.
 */
const addFriend: Description = {
  name: "page.open:/home/add-friend",
  about: "add somebody as a friend, also by their Zumi number",
  examples: ["Add a friend", "添加好友"],
  cues: [
    deed(
      ["(?<!add my )friends?|好友|新?朋友|\\d{11}", "add|添?加"],
      "new|as an?|to my (friends|contacts)|[个为成做当]|到(通讯录|联系人)",
    ),
  ],
  // A number is proof enough: "add 21150001234" passes without a word for a friend. Only where
  // none is found must the text itself contain one of BEFRIENDS.
  answer(_, utterance) {
    const [person] = numbersMeant(utterance);
    // "Add a note" is like it, and asks for something else.
    if (!person && !BEFRIENDS.test(utterance.said)) return null;
    // This page takes the number as `u`, whereas the dial pad takes it as `to`.
    const route = person ? `/home/add-friend?u=${person}` : "/home/add-friend";
    return open(route, "Add Friend", "添加好友", utterance);
  },
};

/**
 * `en` and `zh` are regex alternations, not labels, so a name added there needs its own bar. The
 * lookaheads in the cues shut out neighbours in meaning: "call me" is no call to somebody, "start
 * a chat about" names a topic, and "give feedback to" has another receiver. `unless` does the same
 * for complaints about a boss, a neighbour or a parcel.
 */
const PAGES: Page[] = [
  {
    route: "/home/dial",
    en: "dial pad|dialpad|dial|diall?er|keypad",
    zh: "拨号盘|拨号(键盘)?",
    cues: [
      likely([
        "(make|start|place) an? ((phone|voice|video|translated|quick) )?call|give \\w+( \\w+)? a (ring|call)",
      ]),
      likely([`(call|dial|phone|ring) (${SOMEONE})`]),
      deed(["^(please |(can|could) you )?call (?!me\\b)[a-z]+"]),
      likely([
        "(拨打?|打|去)一?[个通]?(语音|视频)?电话|[打拨]一?个?视频|(发起)?(语音|视频|翻译)通话|发起通话",
      ]),
    ],
  },
  { route: "/home/messages", en: "messages|chats|inbox", zh: "消息|(消息|聊天)列表" },
  {
    route: "/home/messages/chat/new",
    en: "new chat",
    zh: "新建聊天",
    cues: [
      likely(
        [
          anyOf(
            "(start|create|set up|make|open|begin|get) an? (new |fresh )?(group( chat)?|chat|conversation)(?! about)",
            "message someone new|open (the )?chat with|new (group|chat)|chat with some(one|body)",
            "(发起|新建|创建|建|拉|开)一?个?(新?的?(聊天|对话)|.{0,5}群聊?)",
          ),
        ],
        { may: ["(with|for) .+|going|把.+"] },
      ),
    ],
  },
  {
    route: "/home/invite",
    en: "invitations|(invit(e|ation)|referral) (link|code)|invit(e|ation)",
    zh: "邀请|邀请(码|链接)",
    cues: [
      surely(["(invit(e|ation)|referral) (link|code|page)|邀请(码|链接|海报|二维码)"]),
      surely([
        "(to|join|on|onto|use) (zumi|the app|this app)|to sign up|来注册|(注册|加入|[来用上玩]) ?(zumi|这个(软件|app|平台))",
        "invit(e|ation)|get(ting)?|bring|邀请|[拉叫喊]",
      ]),
      deed(["invite|邀请|拉", `friends?|people|${SOMEONE}`], "join|a few|注册|加入|几个|进?来|的?页面|开"),
    ],
  },
  {
    route: "/home/notifications",
    en: "notifications",
    zh: "通知",
    cues: [
      asked(["notifications|alerts|通知", `${OPEN}|^any|do i have|did i miss|有没有|有什么|有(?=.*吗)`]),
    ],
  },
  {
    route: "/home/feedback",
    en: "feedback|customer (support|service|care)|support team|help ?desk",
    zh: "意见反馈|反馈|(在线|人工|官方)?客服",
    cues: [
      exactly(
        [
          "(customer |tech )?support( team)?|customer (service|care)|help ?desk|(human|live|real) (person|agent|being)|human|客服|人工",
          "contact|reach|call|(talk|speak|chat|connect|get through|write)( me)? (to|with)|联系到?|打电话给?|电话|[找转接叫]",
        ],
        { may: ["zumi|real|live|在线|人工|官方|服务|你们|平台|是?多少"] },
      ),
      surely(
        [
          anyOf(
            "(give|send|leave|submit|share) (\\w+ ){0,2}(feedback|suggestion|complaint)(?! to)",
            "report (an?|the|this) (\\w+ )?(bug|problem|issue|glitch|error)|(make|file) a complaint|(?<=to )complain",
            "tell (the|your) (developers|devs|team)",
            "意见(反馈|箱)|反馈|投诉|提一?[个点些条]?(意见|建议)|(意见|建议)想?要?提",
            "[跟向](官方|你们|平台|客服)+反映",
          ),
        ],
        {
          may: ["写"],
          unless: "[给帮]我[提写]|good|老板|邻居|快递",
        },
      ),
      likely(
        [
          "bug|broken|glitch(ing)?|crash(es|ing|ed)|suggestion|feedback",
          "report|submit|where does it go|tell (someone|them)",
        ],
        {
          may: ["(to )?(the )?(developers|devs|team)"],
        },
      ),
    ],
  },
];

/**
 * The dial pad can be reached through two entries: callNumber, which carries a number, and the one
 * in PAGES, whose cues also fit calls to a person by name.
 */
export const talkingPages = [callNumber, addFriend, ...PAGES.map(describePage)];
