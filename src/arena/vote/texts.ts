/**
 * Holds the voting wording in English and Chinese, as pairs that callers index by language.
 * Wording that contains a name, price or count is a function returning such a pair, so it is
 * called first and indexed afterwards. The tables serve the voting panel, the card form, the
 * success card and the refusals. voteRefusals reuses an entry of texts while it is being built, so
 * it has to stay below it.
 */
export const texts = {
  title: (name: string) => ({ en: `Vote for ${name}`, zh: `为 ${name} 投票` }),
  bindReason: { en: "Voting requires linking a phone number (free)", zh: "投票需要绑定手机号(免费)" },
  free: { en: "Free", zh: "免费" },
  normal: { en: "Normal Vote", zh: "普通投票" },
  lucky: { en: "Lucky", zh: "幸运" },

  unlimited: { en: "Unlimited free voting is ON", zh: "无限免费投票已开启" },
  usedToday: { en: "Used today", zh: "今日已用" },
  remaining: (left: number) => ({ en: `${left} free votes remaining`, zh: `剩余 ${left} 次免费投票` }),
  noneLeft: { en: "No free votes left today", zh: "今日免费投票已用完" },
  voteFree: { en: "Vote Free", zh: "免费投票" },

  // The price arrives as finished text, so no number or currency is formatted here.
  perVote: (price: string) => ({ en: `${price} per vote`, zh: `${price} / 票` }),
  noPrice: { en: "Price not set yet", zh: "价格待定" },
  comingSoon: { en: "Coming Soon", zh: "暂不可用" },
  luckyHeading: { en: "🎰 Lucky Vote — Vote + enter prize draw", zh: "🎰 幸运投票 — 投票 + 抽奖" },
  luckyNote: {
    en: "Each lucky vote = 1 lottery ticket for the prize pool",
    zh: "每张幸运票 = 1张抽奖券，赢取奖池大奖",
  },
  prizePool: { en: "Prize Pool", zh: "奖池" },
  pay: {
    // VotingPanel looks these functions up by the order's voteType, so their names must match the
    // values of PaidVoteType. A price of "$2" gives "Pay $2 & Vote".
    normal: (price: string) => ({ en: `Pay ${price} & Vote`, zh: `支付 ${price} 并投票` }),
    lucky: (price: string) => ({ en: `Pay ${price} & Enter Draw`, zh: `支付 ${price} 并抽奖` }),
  },
  processing: { en: "Processing...", zh: "处理中..." },
  // usePaidVote shows this in a toast when the vote is not handed to onCast, for instance because
  // it was for another contestant than the one on screen. The name tells the voter which one it
  // was.
  counted: (name: string) => ({ en: `Your vote for ${name} counts`, zh: `已为 ${name} 投票` }),
  paymentFailed: { en: "Payment failed", zh: "支付失败" },
};

export const cardTexts = {
  number: { en: "Card number", zh: "卡号" },
  expiry: { en: "Expiry", zh: "有效期" },
  cvc: { en: "Security code", zh: "安全码" },
};

export const successTexts = {
  title: { en: "✅ Vote cast!", zh: "✅ 投票成功！" },
  luckyTitle: { en: "✅ Lucky Vote Cast! 🎰", zh: "✅ 幸运投票成功！🎰" },
  ticketNumber: { en: "Ticket Number", zh: "抽奖券号" },
  // Only English needs the plural: 1 gives "1 lottery ticket" and 3 gives "3 lottery tickets".
  ticketsHeld: (count: number) => ({
    en: `You have ${count} lottery ticket${count > 1 ? "s" : ""} in this contest`,
    zh: `您在本次赛事共有 ${count} 张抽奖券`,
  }),
  voted: (name: string) => ({ en: `I just voted for ${name}! 🗳️`, zh: `我刚为 ${name} 投了票！🗳️` }),
  entered: { en: "I entered the Zumi Arena lucky draw! 🎰", zh: "我参加了Zumi Arena幸运抽奖！🎰" },
  // The count is a string because the success card has already grouped its digits.
  total: (name: string, count: string) => ({ en: `${name} · ${count} votes`, zh: `${name} · ${count} 票` }),
  referral: (code: string) => ({ en: `Ref: ${code}`, zh: `推荐码：${code}` }),
  share: { en: "Share it ✨", zh: "分享一下 ✨" },
  copy: { en: "Copy", zh: "复制" },
  copied: { en: "Copied", zh: "已复制" },
  copyFailed: { en: "Could not copy", zh: "复制失败" },
  // Only the English sentence contains the address. Readers of the Chinese one still get the link,
  // since the success card adds it to the copied text on a line of its own.
  shareVote: (name: string, address: string) => ({
    en: `I just voted for ${name}! 🗳️ Vote now at ${address}`,
    zh: `我刚在Zumi Arena为${name}投了票！🗳️ 来支持吧！`,
  }),
  // Takes the formatted ticket, the same text that the success card shows in its box.
  shareTicket: (ticket: string, address: string) => ({
    en: `I just entered the Zumi Arena lucky draw! 🎰 Ticket ${ticket} — Win big at ${address}`,
    zh: `我刚参加了Zumi Arena幸运抽奖！🎰 票号 ${ticket} — 快来赢大奖！`,
  }),
};

/**
 * The keys are refusal codes and must match them letter for letter. Some are thrown on the client
 * in api.ts, such as form_loading and payment_incomplete. A declined card has no entry here; its
 * refusal carries the message from the card's outcome.
 */
export const voteRefusals = {
  UNAUTHORIZED: { en: "Please log in before voting", zh: "请先登录后再投票" },
  FREE_LIMIT_REACHED: texts.noneLeft,
  too_many_newcomers: {
    en: "New accounts on your network have used up today's free votes",
    zh: "你所在网络的新账号今日免费票已用完",
  },
  free_voting_off: { en: "Free voting is switched off", zh: "免费投票已关闭" },
  contest_ended: { en: "This contest has ended", zh: "本次赛事已结束" },
  contestant_not_found: { en: "This contestant is no longer in the contest", zh: "该选手已不在赛事中" },
  vote_refunded: {
    en: "This vote can no longer be cast, say because the contestant has left. Your card gets its money back.",
    zh: "本次投票已无法计入（如选手已退赛），已扣款项将退回你的银行卡",
  },
  not_on_sale: { en: "This kind of vote is not on sale yet", zh: "此类投票暂未开售" },
  price_changed: {
    en: "The price has changed. Please check it and try again.",
    zh: "价格已变动，请确认后重试",
  },
  form_loading: { en: "Payment form is still loading", zh: "支付表单尚未准备好" },
  payment_incomplete: { en: "Payment was not completed", zh: "支付未完成" },
};
