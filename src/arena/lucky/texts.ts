/**
 * Bilingual wording for the lucky draw's cards, ticket list and results, where each entry is, or
 * returns, a pair of English and Chinese strings. Prices and amounts arrive as finished strings,
 * so currency and rounding are settled by the caller.
 */
export const texts = {
  value: (amount: string) => ({ en: `💎 Value: ${amount}`, zh: `💎 价值: ${amount}` }),
  prizeSold: (sold: number) => ({ en: `🎫 ${sold} tickets sold`, zh: `🎫 已售 ${sold} 张` }),
  buyTicket: (price: string) => ({ en: `${price} Buy Ticket →`, zh: `${price} 立即购票 →` }),

  pool: { en: "🏆 Lucky Draw Prize Pool", zh: "🏆 Lucky Draw 奖金池" },
  poolSoFar: { en: "The tickets' share so far", zh: "抽奖票累计注入" },
  // Takes a percentage, not a fraction: 10 and "$20" read "10% of each $20 ticket goes to pool".
  poolShare: (percent: number, price: string) => ({
    en: `${percent}% of each ${price} ticket goes to pool`,
    zh: `每张 ${price} 抽奖票的 ${percent}% 注入奖金池`,
  }),
  drawIn: (days: number) => ({ en: `⏰ Draw in ${days} day(s)`, zh: `⏰ 距离开奖还有 ${days} 天` }),
  poolSold: (sold: number) => ({ en: `🎫 ${sold} tickets sold`, zh: `🎫 ${sold} 张票已售` }),

  myTickets: { en: "My Lucky Tickets", zh: "我的抽奖票" },
  noTickets: { en: "No tickets yet", zh: "暂无抽奖票" },

  results: { en: "🏆 Draw Results", zh: "🏆 开奖结果" },
  noResults: {
    en: "Results will be announced after the contest ends. Stay tuned!",
    zh: "赛事结束后公布开奖结果，敬请期待！",
  },
  anonymous: { en: "Anonymous", zh: "匿名用户" },
};
