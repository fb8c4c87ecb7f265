/*
 * Holds the wording for voting in English and Chinese, as fixed texts and as functions that put
 * names, counts and prices into both languages at once. Nothing is calculated here: prices and
 * costs arrive as strings, so the caller must have multiplied and rounded them already. The
 * reasons for a refusal are keyed by code, and `refusals` takes in `closedTexts`, so that a closed
 * event reads the same before a vote and after a refused one.
 */
import type { Text } from "@/core/language/text";
import type { Candidate } from "./api";

export const texts = {
  title: ({ display_name, contestant_number }: Candidate) => ({
    en: `💗 Vote for ${display_name} · #${contestant_number}`,
    zh: `💗 为 ${display_name} · #${contestant_number}`,
  }),
  signIn: { en: "Please sign in", zh: "请先登录" },
  testMode: {
    en: "Alpha test mode · Quon not actually charged (full UI flow only, real billing post-launch)",
    zh: "Alpha 测试模式 · Quon 不真扣（体验完整 UI 流程，打包后接通真实计费）",
  },
  votes: { en: "Votes", zh: "投票数" },
};

export const freeTexts = {
  allowance: (limit: number) => ({
    en: `${limit} free votes per user per day`,
    zh: `每天每人 ${limit} 张免费票`,
  }),
  cast: { en: "Cast free vote", zh: "投出免费票" },
  done: { en: "✨ 1 free vote cast", zh: "✨ 投出 1 张免费票" },
};

/**
 * Both kinds of counted vote fill this shape, so a caller can pick one by its key and needs no
 * further branch. `price` is for one vote and `cost` for the whole count: three votes at 2.88 Quon
 * pass "2.88" to `price` and "8.64" to `cast`.
 */
interface CountedTexts {
  price(price: string): Text;
  tickets(count: number): Text;
  cast(count: number, cost: string): Text;
  done(count: number, cost: string): Text;
  doneInTest(count: number): Text;
}

export const countedTexts: Record<"paid" | "lottery", CountedTexts> = {
  paid: {
    price: (price) => ({ en: `Price: ${price} Quon / vote`, zh: `票价: ${price} Quon / 票` }),
    // Each vote brings one ticket, so a single number serves for both: 3 votes give "(3 total)".
    tickets: (n) => ({
      en: `Each paid vote includes 1 lottery ticket (${n} total)`,
      zh: `付费每票赠送 1 张抽奖券（共 ${n} 张）`,
    }),
    cast: (n, cost) => ({ en: `Cast ${n} votes (${cost} Quon)`, zh: `投 ${n} 票（${cost} Quon）` }),
    done: (n, cost) => ({
      en: `✨ ${n} votes · -${cost} Quon · ${n} tickets`,
      zh: `✨ 投 ${n} 票 · 扣 ${cost} Quon · 得 ${n} 张抽奖券`,
    }),
    doneInTest: (n) => ({
      en: `✨ Test mode · ${n} votes + ${n} tickets`,
      zh: `✨ 测试模式 · 投 ${n} 票 + ${n} 张抽奖券`,
    }),
  },
  lottery: {
    price: (price) => ({ en: `Lottery price: ${price} Quon / vote`, zh: `抽奖票价: ${price} Quon / 票` }),
    // The wording holds for one vote, so the count that the interface offers is left unused.
    tickets: () => ({
      en: "Premium lottery vote = 1 vote + 1 grand-prize ticket",
      zh: "高价抽奖票 = 1 票 + 1 张大奖抽奖券",
    }),
    cast: (n) => ({ en: `Buy ${n} lottery votes`, zh: `购买 ${n} 张抽奖票` }),
    done: (n, cost) => ({
      en: `✨ ${n} lottery votes · ${cost} Quon`,
      zh: `✨ 抽奖 ${n} 票 · ${cost} Quon · ${n} 张券`,
    }),
    // No cost is named, because test mode charges no Quon.
    doneInTest: (n) => ({
      en: `✨ Test mode · ${n} lottery votes + tickets`,
      zh: `✨ 测试模式 · 抽奖 ${n} 票 + ${n} 张高价券`,
    }),
  },
};

export const packageTexts = {
  none: { en: "No packages", zh: "暂无套餐" },
  question: (name: string, price: string) => ({
    en: `Buy "${name}" for ${price} Quon?`,
    zh: `用 ${price} Quon 购买「${name}」？`,
  }),
  isFinal: { en: "Votes are cast at once, and are not refunded.", zh: "购买后立即投出，不予退款。" },
  buy: { en: "Buy and vote", zh: "购买并投票" },
  // The digits are grouped by the runtime's default locale, not by the language of the text: under
  // en-US, 1200 reads "1,200" in both.
  votes: (votes: number) => ({
    en: `${votes.toLocaleString()} votes`,
    zh: `${votes.toLocaleString()} 票`,
  }),
  // Starts with a space and a plus so that it reads on from `votes`: "10 votes" and a bonus of 2
  // make "10 votes + 2 bonus tickets".
  bonus: (bonus: number) => ({ en: ` + ${bonus} bonus tickets`, zh: ` + ${bonus} 赠券` }),
  done: (name: string, votes: number, price: string) => ({
    en: `✨ ${name} · ${votes} votes · ${price} Quon`,
    zh: `✨ ${name} · ${votes} 票 · ${price} Quon`,
  }),
  // Tickets are counted apart from votes here, unlike in `countedTexts`, where the two are equal.
  doneInTest: (name: string, votes: number, tickets: number) => ({
    en: `✨ Test mode · ${name} · ${votes} votes + ${tickets} tickets`,
    zh: `✨ 测试模式 · ${name} · ${votes} 票 + ${tickets} 张抽奖券`,
  }),
};

export const engagementTexts = {
  heading: { en: "🤖 Earn votes by engaging the contestant's Avatar", zh: "🤖 跟选手 Avatar 互动赚票" },
  ratio: (points: number) => ({
    en: `Every ${points} engagement points = 1 vote (auto-tallied)`,
    zh: `每 ${points} 互动积分 = 1 票，自动结算`,
  }),
  ways: {
    group_chat: { en: "Group chat", zh: "群聊互动" },
    async_question: { en: "Async Q&A", zh: "异步问答" },
    realtime_1on1: { en: "1-on-1 realtime", zh: "1对1 实时" },
  },
  soon: { en: "Coming soon (Beta)", zh: "即将开放（Beta）" },
};

/** Why an event, or one of its contestants, takes no votes. */
export const closedTexts = {
  event_ended: { en: "This event has ended.", zh: "赛事已结束" },
  voting_ended: { en: "Voting has ended.", zh: "投票已结束" },
  voting_not_open: { en: "Voting has not opened yet.", zh: "投票尚未开始" },
  contestant_not_active: { en: "This contestant is not taking votes.", zh: "该参赛者当前不接受投票" },
};

/**
 * A function, because one text names the daily limit: 5 gives "Daily free vote limit (5) reached".
 * The spread comes first, so a code repeated below it would replace the shared text.
 */
export const refusals = (freeLimit: number) => ({
  ...closedTexts,
  free_vote_daily_limit_exceeded: {
    en: `Daily free vote limit (${freeLimit}) reached`,
    zh: `今日已达 ${freeLimit} 张免费票上限`,
  },
  too_many_newcomers: {
    en: "New accounts on your network have used up today's free votes.",
    zh: "你所在网络的新账号今日免费票已用完",
  },
  voting_mode_off: { en: "This event does not take this kind of vote.", zh: "本赛事未开启此投票方式" },
  package_not_offered: { en: "This package is no longer offered.", zh: "该套餐已下架" },
  vote_terms_changed: {
    en: "The price has changed. Reload the page and try again.",
    zh: "价格已变动，请刷新页面后重试",
  },
});
