import { asked, askedExactly, likely, named, surely } from "../cue.ts";
import type { Description } from "../description.ts";
import { choice } from "../slots.ts";
import { HOW, LOOK, MINE, QUESTION } from "../vocabulary.ts";
import { anyOf } from "../words.ts";

import { ASKING, ASKS, query } from "./query.ts";

const LEVEL = "levels?|tier|rank|grade|status|standing|progress|进度|等级|级别|状态|档次?|级";
const RUNG = "(?<!my |your |good |the |write a )cv|v(ip)? ?[1-3](?!\\d| rocket)|v(?=几)";
const VIP = `vip(?! (tickets?|seats?|lounges?|section|clients?|pass))|(?<!gym )membership|(?<!健身房)会员(?!卡)|贵宾|${RUNG}`;
const NEXT_RUNG = anyOf(
  "(next|higher|(?<=up )an?|another) (vip |membership )?(level|tier|rank)",
  "[下上]一?个?(等?级|级别|档)|(?<=升)一?级",
);
const RISE = anyOf(
  "(level(l?ing)?|mov(e|ing)|rank(ing)?|go(ing)?|step|get) (my (\\w+ ){1,2})?up|higher|bumped|moved up|way up|catch up|me to the next|holding .*back|gets me|reach(ing)?",
  "get(ting)? (me )?(to|there|promoted|from|v\\d)|hit|climb|advance|progress to",
  "becom(e|ing)|be(?= v\\d| a vip)|upgrad(e|ing)|rais(e|ing)|bump(ing)?|boost(ing)?|increas(e|ing)",
  "goes up|lack|(route|way|path) to|promot(ed|ion)|qualify|unlock|make (it to|v\\d)|(would|will|does) it take|still (have|need) to|missing|short of",
  "requirements?|conditions|steps|between me and|away from",
  "how (far|close)|how many more|need (for|to do)",
  "升级|晋[升级]|提一?[升高上提]|成为|当上|往上|再进|再上|[升冲](?![到级]?.{0,4}了)|达到|[上到](?=v)|还?[差缺]",
  "条件|要求|攻略",
);
const ADVICE = anyOf(
  `${HOW}|how|what|way|route|coach|^is there|advice|tips?|suggestions?|steps|plan|guide|should i|i want to|i would like to|help me`,
  "怎么|如何|建议|攻略|[办方]法|路子|该做|支个?招|规划|指点|[差缺想]|条件|要求|需要|多少|几个|应该",
);
const ANOTHER_LADDER = anyOf(
  "games?|rpg|boss|dungeon|(level|rank|up|fast) in (?!zumi|the vip|vip|this|one|a |two|three|order)\\w+",
  "(?<!for )my (?!vip|member|level|tier|rank|account|team|circle|next|current|status)\\w+ (game|skills?)",
  "career|airline|hotel|api",
  "接口|版本|游戏|英[语文]|手机|系统|电脑|职|角色",
);

const TEAM =
  "(vip |referral )?(team|circle)('s)?(?! (of|at work|meeting|lost|won))|团队(?!合作|精神)|商圈|圈子|队伍";
const DOWNLINE =
  "downlines?|referrals|referral (circle|network|tree|team)|invitees|推荐圈|下线(?![了啦])|下级|直推|间推";
const SIZE = anyOf(
  `${LOOK}|how (many|big|large)|who|size|headcount|members|numbers|stats|up to|doing|grow(n|ing)?|bigger|joined|people`,
  "多[少大]|几[个号位人]|人数|规模|谁|哪些人|成员|情况|业绩|怎么样|人多|满.*人",
);
const RECRUITED = anyOf(
  "(i( have)?|ive) (invited?|refer(red)?|recruit(ed)?|br(ought|ing) in|signed up)|under me",
  "(joined|signed up|registered) (under|through|with|via|using) (me|my)",
  "我(一共|总共|已经)?(邀请|拉|发展|推荐)([了过的]|进来|来)|(用了?|通过)我的邀请|通过我(注册|加入)",
  "我[下底]面|我(名|手底?)下.*(人|成员)",
);

const NOMINATED_ME =
  "nominated? me|received?|for me|(was|been|am) (i )?nominated|(推荐|提名)[了过]?我|给我提名|收到|被";
const NOMINATED_BY_ME = "i (have )?(nominated?|sent|made|put)|我(之前|都)*(推荐|提名)|发[起出]";

export const vipQuestions: Description[] = [
  {
    ...query("vip.advice.query", "VIP 晋升建议"),
    about: "learn how to reach the next VIP level",
    examples: ["How do I reach the next level?", "怎么升级到 V1"],
    cues: [
      asked([`${VIP}|${NEXT_RUNG}|my (level|tier|rank)`, RISE, ADVICE], {
        may: [LEVEL, QUESTION, DOWNLINE, RUNG, "explain|suggest|improve|why|提高|推荐"],
        unless: ANOTHER_LADDER,
      }),
      surely([RUNG, `${HOW}|才能|(fast|quick|easi)est|steps|怎么|如何`], {
        may: [ADVICE, RISE],
        unless: ANOTHER_LADDER,
      }),
      asked(
        [
          "(level|rank|move) up|升级|升下?一级|晋[升级]",
          "how many more|referrals|invites|(邀请|拉|推荐).*人|还[差缺]|条件",
        ],
        { may: [ADVICE, QUESTION], unless: ANOTHER_LADDER },
      ),
      askedExactly(["(level(l?ing)?|rank) up|升级|晋[级升]", ADVICE], {
        may: [QUESTION, "for|fast(er)?|一些"],
      }),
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
          "nominat(ions?|ed?)|提名|推荐(?=[了过]?[我谁]|记录)|vip推荐|put (me )?forward",
          `${MINE}|${VIP}|pending|记录|received|sent|收到|发出|[给帮]我|那条`,
          `${ASKS}|review|please|if you would|i need|history`,
        ],
        {
          may: [...ASKING.may, "any(one|body)|status|sent|received?|推荐"],
          unless: "oscars?|awards?|prize|film|movie|best|president|奥斯卡|奖|最佳|电影",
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
      asked([VIP, MINE, `${ASKS}|${LEVEL}`], {
        may: [...ASKING.may, RUNG, "or|made|算"],
        unless: `${ANOTHER_LADDER}|cancel|rules|规则|取消`,
      }),
      asked([`(${VIP}) ?的?(${LEVEL})`, `${LOOK}|(this|my) account|多少|几`], {
        ...ASKING,
        unless: "rules|there|规则|一共|分",
      }),
      askedExactly(["level|tier|rank|等级|级别|几级|哪一级", MINE, ASKS], ASKING),
      likely(["my (tier|rank|level)", LOOK], { unless: ANOTHER_LADDER }),
      likely([VIP, LEVEL, LOOK]),
      named(`(${VIP}) ?(${LEVEL})`),
    ],
  },
  {
    ...query("vip.team.query", "查询我的团队"),
    about: "see how many people their referral circle has",
    examples: ["Show my team", "我的团队有多少人"],
    cues: [
      asked(
        [
          anyOf(
            `(my|our) (\\w+ )?(${TEAM})`,
            `我的?(那个|这个)?(${TEAM})|(${TEAM})(?=.{0,3}(人数|情况|规模|成员|都有谁))`,
          ),
          SIZE,
        ],
        {
          may: [...ASKING.may, "people|人"],
          unless: "at work|should|motivate|manage|name|football|match|game|(give|tell) my|球|公司|管理",
        },
      ),
      asked(
        [
          `${DOWNLINE}|${RECRUITED}`,
          anyOf(
            "how (many|big|large)|who|any(one|body)|list|show|see|check|look|overview|size|headcount",
            "add up|grown?",
            "多[少大]|几[个位人]|谁|哪些|人数|[查看数]",
          ),
        ],
        {
          may: [...ASKING.may, "people|friends|members|推荐|[人谁]"],
          unless: "should|party|wedding|doctor|婚礼|该",
        },
      ),
      named(`(my |我的)(${TEAM}|${DOWNLINE})|(${TEAM}) ?(size|stats|人数)`),
    ],
  },
];
