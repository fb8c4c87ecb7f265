/**
 * Holds the wheel's wording and its refusals as English and Chinese pairs.
 */
export const texts = {
  title: { en: "🎰 Lucky Spin", zh: "🎰 幸运转盘" },
  congratulations: { en: "Congratulations!", zh: "恭喜获得奖品！" },
  cost: (cost: number) => ({ en: `Cost: ${cost} vote(s) per spin`, zh: `每次消耗 ${cost} 票` }),
  // Begins with a separator because it follows the cost on the same line.
  today: (spins: number, cap: number) => ({ en: ` · ${spins}/${cap} today`, zh: ` · ${spins}/${cap} 今日` }),
  spin: { en: "🎰 Spin!", zh: "🎰 开始转盘" },
  spinning: { en: "Spinning...", zh: "转动中..." },
  noneLeft: { en: "No spins left", zh: "今日已用完" },
  logIn: { en: "Please log in", zh: "请先登录" },
};

/**
 * Keyed by refusal code; LuckySpinWheel hands the table to useDeed and shows the resulting reason
 * in a toast.
 */
export const spinRefusals = {
  no_spins_left: { en: "Max spins reached for today", zh: "今日转盘次数已用完" },
  too_many_newcomers: {
    en: "New accounts on your network have used up today's spins",
    zh: "你所在网络的新账号今日转盘次数已用完",
  },
  wheel_off: { en: "The wheel is closed", zh: "转盘未开放" },
};
