/*
 * Recognizes questions about the user's VIP standing: how to rise, who nominated whom, which level
 * they have and how large their team is. The word lists are combined into cues, most of which need
 * words from two or three lists at once. `query` supplies the name and the answer of each
 * description, an operation that leaves the figures to the client. Only the question about
 * nominations has a slot, which tells the received from the sent.
 */
import { asked, askedExactly, named } from "../cue.ts";
import type { Description } from "../description.ts";
import { choice } from "../slots.ts";
import { HOW, LOOK, MINE } from "../vocabulary.ts";
import { anyOf } from "../words.ts";

import { ASKS, query } from "./query.ts";

/**
 * Words like "status" or "progress" say little alone, so the cues tie them to a VIP word.
 */
const LEVEL = "levels?|tier|rank|grade|status|standing|progress|进度|等级|级别|状态|档次?|级";
/**
 * The numbered forms stand before the bare "v", so that "v2" is matched whole.
 */
const RUNG = "cv|v(ip)? ?[1-3]|v";
/**
 * The lookbehinds keep the membership of a gym out.
 */
const VIP = `vip|(?<!gym )membership|(?<!健身房)会员|贵宾|${RUNG}`;
const NEXT_RUNG = anyOf(
  "(next|higher|an?|another) (vip |membership )?(level|tier|rank)",
  "[下上]一?个?(等?级|级别|档)",
);
/**
 * Many of these words are vague, such as "be" or "hit", and count only beside a VIP word, a next
 * rung or a phrase like "level up". What has already happened is held back in places: "become"
 * after "did i" does not count, nor does the 升 in 升到二级了.
 */
const RISE = anyOf(
  "(level(l?ing)?|mov(e|ing)|rank(ing)?|go(ing)?|step|get) (my (\\w+ ){1,2})?up|higher|bumped|moved up|way up|catch up|me to the next|holding .*back|gets me|reach(ing)?",
  "get(ting)? (me )?(to|there|promoted|from|v\\d)|hit|climb(ing)?|advance|progress to",
  "(?<!did i )becom(e|ing)|be|upgrad(e|ing)|rais(e|ing)|bump(ing)?|boost(ing)?|increas(e|ing)",
  "goes up|往上升?|lack|(route|way|path) to|promot(ed|ion)|qualify|unlock|make (it to|v\\d)|(would|will|does) it take|still (have|need) to|missing|short of",
  "requirements?|conditions|steps|between me and|away from",
  "how (far|close)|how many more|need (for|to do)",
  "升级|晋[升级]|提一?[升高上提]|成为|当上|往上|再进|再上|[升冲](?![到级]?.{0,4}了)|达到|[上到](?=v)|还?[差缺]",
  "条件|要求|攻略|需要",
);
/**
 * Optional beside a VIP word, but in the second cue for advice it can be the half that makes
 * "level up" a question.
 */
const ADVICE = anyOf(
  `${HOW}|how|what|way|route|coach|^is there|advice|tips?|suggestions?|steps|plan|guide|should i|i want to|i would like to|help me`,
  "怎么|如何|建议|攻略|[办方]法|路子|该做|支个?招|规划|指点|[差缺想]|条件|要求|需要|多少|几个|应该",
);

/**
 * Needed for the question about the team, but merely allowed in the one for advice. A bare "team"
 * counts only at the end of a short command such as "show me the team".
 */
const TEAM = anyOf(
  "(my|our) (\\w+ ){0,2}(team|circle|network|district)('s)?|(vip |referral )(team|circle)|first circle",
  "(?<=^(show|see|check|open|view)( me)?( the)? )(team|circle)$|downlines?|referrals|referral (circle|network|tree|team)|(my|of) invites|invitees|team (size|stats|headcount)",
  "i bring in|(i( have)?|ive) (\\w+ )?(invited|referred|recruited|brought in|signed up)|under me",
  "(joined|signed up|registered) (under|through|with|via|using) (me|my)",
  "(我的?|最近|这?个?月|第[一二]个?|^)(那个|这个)?(团队|商圈|圈子|队伍)|推荐圈|下线|下级|直推|间推",
  "我(一共|总共|已经)?(邀请|拉|发展|推荐)([了过的]|进来|来)|(用了?|通过)我的邀请|通过我(注册|加入)",
  "(我|^)[下底]面|我(名|手底?)下",
);
const SIZE = anyOf(
  `${LOOK}|how (many|big|large)|who|size|headcount|members|numbers|stats|up to|doing|grow(n|ing)?|bigger|joined|signed up|people`,
  "look(s|ing)?|any(one|body)?|new(comers)?|add up",
  "多[少大]|几[个号位人]|人数|规模|谁|哪些人?|成员|情况|业绩|怎么样|人多|满.*人|注册|加入",
);

/**
 * Tested before NOMINATED_BY_ME, so a text that fits both is taken as being about nominations
 * received. "谁推荐了我" fits here; "我推荐了谁" does not and falls to the next pattern.
 */
const NOMINATED_ME =
  "nominated? me|received?|for me|(was|been|am) (i )?nominated|(推荐|提名)[了过]?我|给我提名|收到|被";
const NOMINATED_BY_ME = "i (have )?(nominated?|sent|made|put)|我(之前|都)*(推荐|提名)|发[起出]";

/**
 * `unless` parts questions that share words. 几了 asks for the present level, not for the way up,
 * and "should" asks how large a team ought to be, not how large it is. Levels in games are kept
 * out as well.
 */
export const vipQuestions: Description[] = [
  {
    ...query("vip.advice.query", "VIP 晋升建议"),
    about: "learn how to reach the next VIP level",
    examples: ["How do I reach the next level?", "怎么升级到 V1"],
    cues: [
      asked([`${VIP}|${NEXT_RUNG}|my (level|tier|rank)`, RISE], {
        may: [ADVICE, LEVEL, TEAM, RUNG, "explain|suggest|improve|why|提高|推荐"],
        unless: "几了",
      }),
      askedExactly(
        ["(level(l?ing)?|rank(ing)?|move) up|promoted|升下?一?级|晋[级升]|往上升", `${ADVICE}|${RISE}`],
        { may: [TEAM, "people|best|fast(er)?|才能|个?人|做|一些"], unless: "系统|游戏|games?" },
      ),
    ],
  },
  {
    ...query("vip.nominations.query", "查询 VIP 推荐记录"),
    about: "see the VIP nominations that they sent or received",
    examples: ["Who nominated me?", "我推荐了谁"],
    slots: { role: choice({ as_nominee: NOMINATED_ME, as_nominator: NOMINATED_BY_ME, all: "" }) },
    cues: [
      asked(
        [
          "nominat(ions?|ed?)|提名|推荐(?=[了过]?[我谁](?!看)|记录|有哪些)|put (me|my name) (forward|up)|recommend(ed)? me|收到推荐",
          `${MINE}|${VIP}|pending|记录|received|sent|收到|发出|[给帮]我|那条`,
          `${ASKS}|review|please|if you would|i need|history`,
        ],
        {
          may: ["any(one|body)|status|sent|received?|推荐"],
          unless: "oscars?",
        },
      ),
      named("(vip )?nominations|(vip)?(推荐|提名)记录|vip推荐"),
    ],
  },
  {
    ...query("vip.status.query", "查询 VIP 状态"),
    about: "know their VIP level",
    examples: ["What is my VIP level?", "我的 VIP 等级是什么"],
    cues: [
      asked([VIP, MINE, `${ASKS}|${LEVEL}`]),
      asked([`(${VIP}) ?的?(${LEVEL})`, `${LOOK}|(this|my) account|多少|几`]),
      askedExactly(["level|tier|rank|等级|级别|几级|哪一级", MINE, ASKS]),
      named(`(${VIP}) ?(${LEVEL})`),
    ],
  },
  {
    ...query("vip.team.query", "查询我的团队"),
    about: "see how many people their referral circle has",
    examples: ["Show my team", "我的团队有多少人"],
    cues: [
      asked([TEAM, SIZE], {
        unless: "should",
      }),
      named(TEAM),
    ],
  },
];
