import { AFTER_FIGURE } from "../../../_shared/catalogues/figures/money.ts";
import { NUMERAL } from "../../../_shared/catalogues/figures/numerals.ts";
import { likely, named, surely } from "../cue.ts";
import type { Description } from "../description.ts";
import { askBack, cannotServe, type Intent, jump, operation } from "../intents.ts";
import { amount } from "../slots.ts";
import type { Utterance } from "../utterance.ts";
import { OPEN, PAGE, WANT } from "../vocabulary.ts";
import { anyOf } from "../words.ts";

const PLATFORM_CONSOLE = "admin.platform.request";
const UPDATE_CONFIG = "admin.ads.updateConfig";

const streak = (days: number) => ({
  key: `ads.multiplier.day${days}`,
  name: `${days} 天连续活跃倍率`,
  called: `(${days}[- ]days?|day ?${days}) (streak )?multiplier|(连续活跃|连续|第)?${days}天的?(连续活跃)?倍率`,
});

/** The settings that can be changed by asking, each by its key or by what people call it. */
const AD_RULES = [
  {
    key: "ads.click.base_points",
    name: "广告点击基础积分",
    called: anyOf(
      "ads?[- ]click (base )?points|(base )?points per (ad )?click|ads? base points",
      "(each|every|an?) ad click.* points|ad click reward",
      "(每次)?(广告(点击)?|点击?.{0,2}广告).{0,4}积分",
    ),
  },
  {
    key: "ads.click.dwell_seconds",
    name: "广告停留时长",
    called: "(ads? )?dwell( time| seconds)?|广告.{0,4}停留(时间|时长|秒数)?",
  },
  {
    key: "ads.daily.max_per_user",
    name: "每日广告上限",
    called: anyOf(
      "daily ads? (limit|cap|max(imum)?)( per user)?|ads (a|per) (user per )?day",
      "每[日天].{0,6}广告.{0,5}[上限]|广告每[日天].{0,3}上限",
    ),
  },
  streak(300),
  streak(600),
  streak(900),
  {
    key: "referral.tier1.points",
    name: "一级邀请奖励",
    called:
      "(tier[- ]?1|first[- ]tier) referral (points|reward)|(一级|第一商圈)(邀请|推荐)(奖励|积分)(积分)?",
  },
  {
    key: "referral.tier2.points",
    name: "二级邀请奖励",
    called:
      "(tier[- ]?2|second[- ]tier) referral (points|reward)|(二级|第二商圈)(邀请|推荐)(奖励|积分)(积分)?",
  },
  {
    key: "points.exchange_ratio",
    name: "积分兑换比例",
    called: "points exchange (ratio|rate)|积分兑换(比例|比率)",
  },
  {
    key: "points.min_redemption",
    name: "最低兑换积分",
    called: "min(imum)? (points )?redemption|最低兑换(积分|门槛|额度)|积分最低兑换(门槛|额度)?",
  },
  {
    key: "points.decay_months",
    name: "积分衰减月数",
    called: "points decay( months| period)?|积分(衰减|过期)(月数|周期|时间)",
  },
];

const NUMBER_NEEDED = { en: "Please give the new value as a number.", zh: "新的值是多少？请用数字告诉我。" };
const GRANT_NEEDED = { en: "Only a platform administrator can do that.", zh: "此操作需要平台管理员权限。" };

/**
 * The whole figure behind "to", or one that stands alone, which corrects it. Another unit than the setting's own, as in
 * "to 2 minutes", leaves it unread.
 */
const NEW_VALUE =
  `(?:^(?=\\S+$)|\\b(?:to|at|worth) |(?<!\\d)[=,:] ?|[成为到在] ?)(?=(-?(?:${NUMERAL})))\\1` +
  `(?=${AFTER_FIGURE}| ?(?:points?|ads?|times|x|seconds?|secs?|months?)(?![a-z])| ?(?:积?分(?!钟)|[次倍秒条吧]|个月|个?广告))`;

function adRuleChange({ key, name, called }: (typeof AD_RULES)[number]): Description {
  const setting = `${key.replaceAll(".", "\\.")}|${called}`;
  return {
    name: `${UPDATE_CONFIG}:${key}`,
    likeness: UPDATE_CONFIG,
    about: `as an administrator, change the platform's setting ${key}`,
    examples: [`Set ${key} to 3`, `把${key}改成 3`],
    slots: { new_value: amount(NEW_VALUE) },
    cues: [
      surely([
        setting,
        anyOf(
          "set|change|update|raise|lower|adjust|bump|cap|limit|make|i want|i would like",
          "修?改|调整?|设置?",
        ),
      ]),
    ],
    answer: ({ new_value }, utterance) =>
      new_value === undefined
        ? askBack(UPDATE_CONFIG, NUMBER_NEEDED, utterance)
        : operation("three_step_confirm", UPDATE_CONFIG, `修改${name}`, { param_key: key, new_value }),
  };
}

const stepUp = (intent: string, name_cn: string, target_route?: string): Intent => ({
  intent,
  result_type: "system_modal",
  result: { name_cn, target_route },
});

const entering = (place: string) => [
  surely(
    [
      place,
      anyOf(
        `${OPEN}|${WANT}|please|switch|flip|start|turn on|enable|activate|(log|sign) ?(me )?in(to)?`,
        "开启?|登录|切换?",
      ),
    ],
    {
      unless: "build",
    },
  ),
  named(place),
];

export const administration: Description[] = [
  ...AD_RULES.map(adRuleChange),
  {
    name: "enterprise.arena.admin.request",
    about: "administer the arena's contests",
    examples: ["Manage our contests", "进入赛事管理"],
    cues: [
      surely(["arena|竞技场|擂台赛?", "admin(istration|ister)?|manage(ment)?|edit|changes|管理|后台"]),
      likely(["contests?|赛事|比赛", "admin(istration|ister)?|manage(ment)?|管理|后台"], {
        may: [OPEN, PAGE, "our|company('s)?|console|我们|公司|企业"],
      }),
    ],
    answer: () => jump("enterprise.arena.admin.request", "打开赛事管理", "/home/admin/org/arena"),
  },
  {
    name: PLATFORM_CONSOLE,
    about: "open the platform's administration console",
    examples: ["Open the platform console", "进入平台管理后台"],
    cues: entering(
      "(platform('s)? )?(admin(istration|istrator)?|management) (console|panel|dashboard|backend|area|page|portal)|platform('s)? (admin|console|back ?(office|end))|" +
        "(平台的?)?管理员?的?(后台|控制台|面板|界面)|平台的?(管理|后台|控制台)",
    ),
    answer: () => stepUp(PLATFORM_CONSOLE, "进入平台管理后台", "/home/admin/platform"),
  },
  {
    name: "admin.session.request",
    about: "enter admin mode",
    examples: ["Enter admin mode", "进入 Admin 模式"],
    cues: entering(
      anyOf(
        "admin(istrator)? (mode|session|view|powers|rights)|as (an? |the )?admin(istrator)?",
        "(admin|管理员?)模式|管理员(身份|账号|$)",
      ),
    ),
    // The user stays in the chat, to say what they need the session for.
    answer: () => stepUp("admin.session.request", "进入 Admin 模式"),
  },
];

/** Spares others a card that could only fail. The functions behind the cards check for themselves. */
export const needsPlatformGrant = ({ intent }: Intent) =>
  intent === PLATFORM_CONSOLE || intent === UPDATE_CONFIG;

export const withoutPlatformGrant = ({ intent }: Intent, utterance: Utterance) =>
  cannotServe(intent, GRANT_NEEDED, utterance);
