import { cue, named } from "../cue.ts";
import type { Description } from "../description.ts";
import { operation } from "../intents.ts";
import { choice } from "../slots.ts";
import { HOW, LOOK, QUESTION } from "../vocabulary.ts";

// Questions about the user's own account. The client reads the figures, so that they are never stale.

const query = (handler: string, title: string): Pick<Description, "name" | "answer"> => ({
  name: handler,
  answer: (params) => operation("inline_complete", handler, title, params),
});

/** What tells a question from a statement in the same small words: "have I", and not "I have". */
const ASKS = `${LOOK}|how (much|many|big|large|far|close)|^(what|which|who|how|is|are|am|do|did|have|has|any)|有没有|是不是|怎么样|如何|多少|什么|哪些|[几啥谁吗]|没$`;

const asking = (needs: string[], more: string) => cue([...needs, ASKS], { may: [more, HOW, QUESTION] });

const PURSE = "wallet|account|钱包|账[户号]";
const MONEY = "money|cash|funds|coins?|quons?|钱(?!包)";
const MINE = "my|i(?! (want|need|would))|(?<![给替])我(?![想要])";
const LEVEL = "levels?|tier|rank|status|progress|进度|等级|级别|状态|级";
const VIP = "vip|member(ship)?|会员";
const RUNG = "(next|higher) (vip )?(level|tier|rank)|下一?个?(等?级|级别)|cv|v[123]?";
const RISE =
  "reach|get( promoted)?|getting( promoted)?|become|upgrade|raise|promot(ed|ion)|(level|move|rank) up|" +
  "升级|晋升|提升|成为|升|达到";
const ADVICE = "advice|tips?|how (far|close)|what|建议|攻略|差|条件|需要";
const TEAM = "(vip )?(team|circle|downline|referrals)('s)?|团队|商圈|下线|下级|下面";

const NOMINATED_ME = "nominated? me|received?|(was|been|am) (i )?nominated|(推荐|提名)[了过]?我|收到|被";
const NOMINATED_BY_ME = "i (have )?(nominated?|sent|made)|我(推荐|提名)|发[起出]";

export const accountQuestions: Description[] = [
  {
    ...query("wallet.balance.query", "查询钱包余额"),
    about: "know how much is in their wallet",
    examples: ["What's my balance?", "查一下余额"],
    cues: [
      asking(["balance|余额"], `${PURSE}|${MONEY}|remaining|available|够不够`),
      asking(
        [MONEY, `${PURSE}|${MINE}|left|还?剩下?`],
        `${PURSE}|available|enough|running (low|out)|够不够|够`,
      ),
      cue(["what is( left)? in my (wallet|account)"]),
      cue([PURSE, "how much|还?(剩|有)多少"], { may: [QUESTION] }),
      named(`((${PURSE}|quon) ?)?(balance|余额)`),
    ],
  },
  {
    ...query("vip.advice.query", "VIP 晋升建议"),
    about: "learn how to reach the next VIP level",
    examples: ["How do I reach the next level?", "怎么升级到 V1"],
    cues: [
      cue([`${RUNG}|${VIP}|my level`, `${HOW}|${ADVICE}`, RISE], {
        may: [LEVEL, QUESTION, "need|should|for|faster|it|take|requirements?|[人些点要做]"],
      }),
      cue([RUNG, "how (far|close)|need|差"], {
        may: [RISE, QUESTION, "from|for|more|people|members|距?离|人"],
      }),
      cue([`${VIP}|晋升`, "advice|tips|建议|攻略"], { may: [RISE, "any|on|for|一?[些点]"] }),
      cue(["升级|晋升", "条件|要求|还差"], { may: [QUESTION, "需要|人"] }),
      cue(
        [`(level up|upgrade|raise) my (${VIP})( level)?|(升级|晋升|提升)(我的)?(${VIP})(等级)?|level up$`],
        { may: [HOW] },
      ),
    ],
  },
  {
    ...query("vip.nominations.query", "查询 VIP 推荐记录"),
    about: "see the VIP nominations that they sent or received",
    examples: ["Who nominated me?", "我推荐了谁"],
    slots: { role: choice({ as_nominee: NOMINATED_ME, as_nominator: NOMINATED_BY_ME, all: "" }) },
    cues: [
      asking(
        ["nominat(ions?|ed?)|提名|推荐(?=[了过]?[我谁]|记录)|vip推荐", `${MINE}|me|记录`],
        `${VIP}|any(one|body)|some(one|body)|whom|for|as|been|was|sent|made|received?|happened|status|pending|` +
          "收到|发[起出]去?|通过|[人过当被谁]",
      ),
      named("(vip )?nominations|(vip)?(推荐|提名)记录|vip推荐"),
    ],
  },
  {
    ...query("vip.status.query", "查询 VIP 状态"),
    about: "know their VIP level",
    examples: ["What is my VIP level?", "我的 VIP 等级是什么"],
    cues: [
      asking([VIP, LEVEL], "到"),
      cue([VIP, "am i|我(现在)?是不是|我(现在)?是(?=.*[吗几]|.*什么)"], { may: [LEVEL, QUESTION] }),
      asking(["level|tier|rank|等级|级别", MINE], VIP),
      named(`(${VIP}) ?(${LEVEL})`),
    ],
  },
  {
    ...query("vip.team.query", "查询我的团队"),
    about: "see how many people their referral circle has",
    examples: ["Show my team", "我的团队有多少人"],
    cues: [
      asking(
        [TEAM, MINE],
        "people|members|size|structure|numbers|stats|doing|growing|成员|人数?|结构|规模|发展得?",
      ),
      cue(["invited|referred|邀请[了过]|拉了", "how many|多少|几", MINE], {
        may: [QUESTION, "people|friends|人|好友"],
      }),
      named(`(my |我的)(${TEAM})`),
    ],
  },
];
