import { cue, named, wishFor } from "../cue.ts";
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
const ASKS = `${LOOK}|how (much|many|big|large|far|close)|^(what|which|who|how|when|is|are|am|was|do|did|have|has|got|any)|有没有|是不是|够不够|怎么样|如何|多[少高大]|什么|哪些|[几啥谁吗]|没$`;

const asking = (needs: string[], more: string) => cue([...needs, ASKS], { may: [more, HOW, QUESTION] });

/** A question whose subject is so plainly the app's that its other words matter little. */
const askingFreely = (needs: string[], more: string) => ({ ...asking(needs, more), lenient: true });

const PURSE = "wallet|account|钱包|账[户号上]";
const MONEY = "money|cash|funds|coins?|quons?|钱(?!包)";
const MINE = "my|i(?! (want|need|would))|(?<![给替])我(?![想要])";
const LEVEL = "levels?|tier|rank|status|progress|进度|等级|级别|状态|级";
const VIP = "vip|member(ship)?|会员";
const RUNG = "(next|higher|(?<=up )an?|another) (vip )?(level|tier|rank)|下一?个?(等?级|级别)|cv|v[123]?";
const RISE =
  "(level(l?ing)?|mov(e|ing)|rank(ing)?|go) up|reach(ing)?|get(ting)?( promoted)?|becom(e|ing)|upgrad(e|ing)|raise|promot(ed|ion)|qualify|unlock|" +
  "升级|晋[升级]|提[升高]|成为|当上|升|达到";
const ADVICE = "advice|tips?|suggestions?|how (far|close)|what|建议|攻略|[办方]法|差|条件|要求|需要";
const TEAM = "(vip )?(team|circle|downline|referrals)('s)?|团队|商圈|下线|下级|下面";

const RECRUITED =
  "i (have )?(invited?|refer(red)?|recruit(ed)?|br(ought|ing) in)|(joined|signed up|registered) (under|through|with|via|using) (me|my (invite |referral )?(link|code))|under me|" +
  "我(一共|总共|已经)?(邀请|拉|发展)[了过的]|(用了?|通过)我的邀请(码|链接)(注册)?";

const NOMINATED_ME = "nominated? me|received?|(was|been|am) (i )?nominated|(推荐|提名)[了过]?我|收到|被";
const NOMINATED_BY_ME = "i (have )?(nominated?|sent|made)|我(推荐|提名)|发[起出]";

export const accountQuestions: Description[] = [
  {
    ...query("wallet.balance.query", "查询钱包余额"),
    about: "know how much is in their wallet",
    examples: ["What's my balance?", "查一下余额"],
    cues: [
      asking(["balance|余额"], `${PURSE}|${MONEY}|remaining|available|够不够`),
      askingFreely(
        ["(?<=(is|check|see|know|me|at) )my ((wallet|account|quon|current) )?balance|余额(?!宝)"],
        `${PURSE}|${MONEY}|够不够`,
      ),
      cue(["(how (much|many)|any) quons?|(多少|几)个?quon", `${MINE}|left|剩`], {
        may: [LOOK, QUESTION, PURSE],
        lenient: true,
      }),
      cue(["how much (do i (still )?have|have i (got|left))|我还[剩有]多少"], { may: [QUESTION, PURSE] }),
      asking(
        [MONEY, `${PURSE}|${MINE}|left|还?剩下?`],
        `${PURSE}|available|enough|running (low|out)|够不够|够`,
      ),
      cue(["what (is|do i have|have i got)( left)? in my (wallet|account)"], { may: [LOOK] }),
      cue([PURSE, "how much|do i have enough|还?(剩|有)多少"], { may: [LOOK, QUESTION] }),
      wishFor(["(wallet|account|quon) balance|余额(?!宝)"], LOOK),
      named(`((${PURSE}|quon) ?)?(balance|余额)`),
    ],
  },
  {
    ...query("vip.advice.query", "VIP 晋升建议"),
    about: "learn how to reach the next VIP level",
    examples: ["How do I reach the next level?", "怎么升级到 V1"],
    cues: [
      cue([`${RUNG}|${VIP}|my level`, `${HOW}|${ADVICE}`, RISE], {
        may: [
          LEVEL,
          QUESTION,
          "need|should|for|faster|(fast|quick|easi|b)est way|it|take|requirements?|[人些点要做]",
        ],
      }),
      cue([`${RUNG}|vip`, "requirements?|conditions|条件|要求"], { may: [RISE, QUESTION, "for|当"] }),
      cue([RUNG, "how (far|close)|need|差"], {
        may: [RISE, QUESTION, "from|for|more|people|members|距?离|人"],
      }),
      cue([`${VIP}|level(l?ing)? up|晋升|升级`, "advice|tips|建议|攻略"], {
        may: [RISE, "any|on|for|faster|一?[些点]|给"],
      }),
      cue(
        [
          `${RUNG}|(${VIP})的?(等级|级别)|(vip|membership) (level|tier)|vip ?\\d`,
          `${HOW}|what (do i need|am i missing|does it take)|(fast|quick|easi)est|还(差|需要|缺)`,
        ],
        {
          may: [RISE, QUESTION, "for|条件"],
          lenient: true,
        },
      ),
      wishFor([`vip|${RUNG}`, RISE], LEVEL),
      cue(["升级|晋升", "条件|要求|还差"], { may: [QUESTION, "需要|[人才]"] }),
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
        ["nominat(ions?|ed?)|提名|推荐(?=[了过]?[我谁]|记录)|vip推荐", `${MINE}|me|给我|记录`],
        `${VIP}|any(one|body)|some(one|body)|whom|for|by|as|been|was|sent|made|received?|happen(ed|ing)|status|pending|waiting|with|new|` +
          "收到|发[起出]去?|通过|[人过当被谁]",
      ),
      cue(["(any|new|pending) nominations?|(收到|新的?|我的)提名|提名(记录|状态|进度|结果)", ASKS], {
        may: [QUESTION],
        lenient: true,
      }),
      named("(vip )?nominations|(vip)?(推荐|提名)记录|vip推荐"),
    ],
  },
  {
    ...query("vip.status.query", "查询 VIP 状态"),
    about: "know their VIP level",
    examples: ["What is my VIP level?", "我的 VIP 等级是什么"],
    cues: [
      asking([VIP, LEVEL], "到"),
      askingFreely([VIP, LEVEL, MINE], "到|算"),
      asking(
        [VIP, MINE],
        "active|expir(e[sd]?|y)|runs? out|ends?|valid|until|long|last|[到过]期|有效期?|时候|多久",
      ),
      cue([VIP, "my|我的", "check|查[看询查]?|看看?"]),
      cue([VIP, "am i|我(现在)?是不是|我(现在)?是(?=.*[吗几]|.*什么)"], { may: [LEVEL, QUESTION] }),
      asking(["level|tier|rank|等级|级别|几级", MINE], VIP),
      wishFor([`my (${VIP})|我的(${VIP})`], LOOK, LEVEL),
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
        "people|members|size|structure|numbers|stats|doing|growing|成员|人数?|谁|结构|规模|业绩|发展得?",
      ),
      asking([RECRUITED], "people|friends|members|users|any(one|body)|[人谁]|[好朋]友|进来"),
      askingFreely(
        ["downline|referrals|referral (circle|network|tree)|我的商圈|下线(?![了啦])"],
        "people|人",
      ),
      named(`(my |我的)(${TEAM})|(${TEAM}) ?(size|stats|人数)`),
    ],
  },
];
