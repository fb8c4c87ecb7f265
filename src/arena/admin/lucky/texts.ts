export const texts = {
  title: { en: "🎰 Lucky Draw Config", zh: "🎰 Lucky 抽奖配置" },
  on: { en: "🟢 Draw Enabled", zh: "🟢 抽奖开启" },
  off: { en: "⚫ Draw Disabled", zh: "⚫ 抽奖关闭" },
  ticketPrice: { en: "Ticket Price ($)", zh: "抽奖票价格 ($)" },
  poolShare: { en: "Prize Pool Injection (%)", zh: "奖金池注入比例 (%)" },
  winners: { en: "Number of Winners", zh: "获奖人数" },
  maxTickets: { en: "Max Tickets Per User (0=unlimited)", zh: "每人购票上限 (0=不限)" },
  onlyShown: {
    en: "The ticket limit and the draw date are only shown: voters can buy more, and you start the draw yourself.",
    zh: "购票上限和开奖时间仅作展示：用户仍可继续购买，开奖需手动执行",
  },
  date: { en: "Draw Date", zh: "开奖时间" },
  save: { en: "💾 Save Lucky Config", zh: "💾 保存抽奖配置" },
  saved: { en: "Saved ✓", zh: "配置已保存 ✓" },
  noSeason: { en: "Save the season first.", zh: "请先保存赛季配置" },

  execute: { en: "🎰 Execute Draw", zh: "🎰 执行开奖" },
  executeNote: { en: "Randomly select winners from all lucky tickets", zh: "从所有抽奖票中随机抽取获奖者" },
  draw: { en: "🎰 Draw Now", zh: "🎰 立即开奖" },
  drawQuestion: (winners: number) => ({
    en: `Draw ${winners} ${winners === 1 ? "winner" : "winners"} now?`,
    zh: `现在抽出 ${winners} 名获奖者？`,
  }),
  drawIsFinal: (sum: string) => ({
    en: `They are promised up to ${sum} in all and told at once. A draw cannot be taken back.`,
    zh: `奖金合计最多 ${sum}，系统会立即通知获奖者，开奖后无法撤回。`,
  }),
  drawing: { en: "Drawing...", zh: "开奖中..." },
  lastDraw: (at: string) => ({ en: `Last draw: ${at}`, zh: `上次开奖：${at}` }),
  noTickets: { en: "No lucky tickets found", zh: "没有抽奖票" },
  drawn: (count: number) => ({
    en: `Draw complete! ${count} winner(s)`,
    zh: `开奖完成！共 ${count} 名获奖者`,
  }),
};

export const drawRefusals = {
  drawn_meanwhile: {
    en: "A colleague has just drawn, and the winners know. Draw again only if there are to be more winners.",
    zh: "同事刚刚已开奖，并已通知获奖者。如需再抽出更多获奖者，请再次点击。",
  },
  not_contest_admin: {
    en: "Your access does not cover the draw.",
    zh: "你的权限不包含抽奖",
  },
};

export const prizeTexts = {
  amounts: { en: "Prize Amounts", zh: "各奖项金额" },
  amount: (rank: number) => ({ en: `Prize amount ${rank}`, zh: `奖项金额 ${rank}` }),
  addAmount: { en: "Add Prize Amount", zh: "添加奖项金额" },
  delete: { en: "Delete", zh: "删除" },
  prizes: { en: "🏆 Prize Management", zh: "🏆 奖品管理" },
  prizesNote: {
    en: "Manage lucky_prizes list (shown on grand prize card)",
    zh: "管理 lucky_prizes 奖品列表（显示在大奖卡片上）",
  },
  prize: { en: "Prize", zh: "奖品" },
  addPrize: { en: "Add Prize", zh: "添加奖品" },
  rank: { en: "Rank", zh: "排名" },
  type: { en: "Type", zh: "类型" },
  name: { en: "Name", zh: "名称" },
  value: { en: "Value ($)", zh: "价值 ($)" },
  currency: { en: "Currency", zh: "货币" },
  image: { en: "Image URL", zh: "图片 URL" },
  description: { en: "Description", zh: "描述" },
};
