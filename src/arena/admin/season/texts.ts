export const texts = {
  undecided: { en: "Empty = TBD", zh: "留空 = 待定" },

  contest: { en: "Contest Config", zh: "赛事配置" },
  seasonName: { en: "Season Name", zh: "赛季名称" },
  start: { en: "Start Date", zh: "开始时间" },
  end: { en: "End Date", zh: "结束时间" },
  startsLive: {
    en: "Voting opens when the season goes live, whatever its start date.",
    zh: "赛季切换为 LIVE 后立即开放投票，与开始时间无关",
  },
  live: { en: "Live", zh: "进行中" },

  pricing: { en: "Vote Pricing", zh: "投票定价" },
  normalPrice: { en: "Normal Vote Price (USD)", zh: "普通投票价格 (USD)" },
  luckyPrice: { en: "Lucky Vote Price (USD)", zh: "抽奖投票价格 (USD)" },
  prizePool: { en: "Prize Pool (USD)", zh: "奖池总额 (USD)" },

  freeVotes: { en: "Free Vote Rules", zh: "免费投票规则" },
  unlimited: { en: "Unlimited Free Voting", zh: "无限免费投票" },
  freeOn: { en: "🟢 Free Voting Enabled", zh: "🟢 免费投票开启" },
  freeOff: { en: "⚫ Free Voting Disabled", zh: "⚫ 免费投票关闭" },
  unlimitedOn: { en: "🟢 Unlimited Free Voting", zh: "🟢 无限免费投票" },
  unlimitedOff: { en: "⚫ Unlimited Free Voting Off", zh: "⚫ 无限免费投票关闭" },
  allFree: {
    en: "All votes are free - Stripe payments disabled",
    zh: "所有投票完全免费 - Stripe 支付已禁用",
  },
  perDay: { en: "Free Votes Per Day", zh: "每日免费票数" },
  inviteBonus: { en: "Invite Bonus Votes", zh: "邀请奖励票数" },
  loginBonus: { en: "Login Bonus Votes", zh: "登录奖励票数" },
  noBonusYet: { en: "Nobody gets the bonus votes yet.", zh: "奖励票数目前不会发放" },

  wheel: { en: "Spin Wheel Config", zh: "转盘配置" },
  spinsAreFree: {
    en: "A spin takes no votes yet. Only the daily limit holds people back.",
    zh: "目前转盘不消耗票数，只有每日次数上限有效",
  },
  slots: { en: "Wheel Slots", zh: "转盘格数" },
  cost: { en: "Wheel Cost (votes per spin)", zh: "每次消耗票数" },
  maxSpins: { en: "Max Spins Per Day", zh: "每日最多转次" },
  noCap: { en: "Empty = unlimited", zh: "留空=无限" },
  prizes: { en: "Prizes (JSON)", zh: "奖品配置 (JSON)" },
};

export const saveRefusals = {
  ends_before_start: { en: "The season must end after it starts.", zh: "结束时间须晚于开始时间" },
  not_in_cents: {
    en: "An amount has at most two decimals, such as 2.50.",
    zh: "金额最多保留两位小数，如 2.50",
  },
  below_lowest_charge: {
    en: "No card is charged less than $0.50, so a vote costs at least that, or 0 to take it off sale.",
    zh: "银行卡单笔付款不得低于 $0.50，投票价格不能更低；填 0 则停售",
  },
  not_wheel_prizes: {
    en: "The wheel's prizes must be a JSON list, each with a name and a weight above 0. Leave out what nobody should win.",
    zh: "转盘奖品须为 JSON 列表，每项包含 name 和大于 0 的 weight；不应被抽中的奖品请勿列入",
  },
  23505: { en: "Another season is already live.", zh: "已有另一个赛季在进行中" },
  NO_ROWS: {
    en: "Your access does not cover the season.",
    zh: "你的权限不包含赛季配置",
  },
};
