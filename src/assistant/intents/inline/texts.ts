import type { Text } from "@/core/language/text";

export const textRule = "anyZh";

export const texts = {
  darkMode: { en: "✅ Switched to dark mode", zh: "✅ 已切换黑夜模式" },
  lightMode: { en: "✅ Switched to light mode", zh: "✅ 已切换白昼模式" },
  languageNotSaved: {
    en: "The language could not be saved. It applies until you close the app.",
    zh: "语言未能保存，仅在关闭应用前有效。",
  },
  handled: { en: "Done", zh: "已处理" },

  signIn: { en: "Please sign in.", zh: "请先登录。" },
  signInForBalance: { en: "Please sign in to check your balance.", zh: "请先登录后再查询余额。" },
  signInForStatus: { en: "Please sign in to query VIP status.", zh: "请先登录后再查询 VIP 状态。" },

  noWallet: {
    en: "💼 You haven't opened your QuonWallet yet. Open the Wallet tab to activate it.",
    zh: "💼 你还没有开通 QuonWallet 钱包。前往「钱包」即可一键开通。",
  },
  balance: (quon: string, usd: string) => ({
    en: `💰 Your QuonWallet balance\n• Quon: ${quon}\n• USD: ${usd}`,
    zh: `💰 你的 QuonWallet 余额\n• Quon：${quon}\n• USD：${usd}`,
  }),
  frozen: (quon: string, usd: string) => ({
    en: `(Frozen: ${quon} Quon / ${usd})`,
    zh: `（冻结：${quon} Quon / ${usd}）`,
  }),
  balanceFailed: { en: "Failed to read your balance. Please try again.", zh: "查询余额失败，请稍后再试。" },

  currentLevel: (level: Text) => ({ en: `👑 Current level: ${level.en}`, zh: `👑 当前等级：${level.zh}` }),
  naturalLevel: (level: Text) => ({ en: `🌱 Natural level: ${level.en}`, zh: `🌱 自然等级：${level.zh}` }),
  activeMembers: (count: number) => ({
    en: `🔵 B · 1st Circle active: ${count}`,
    zh: `🔵 B 第一商圈活跃：${count} 人`,
  }),
  toNextRung: (rung: Text, shortfall: number) => ({
    en: `🎯 To ${rung.en}: ${shortfall} more`,
    zh: `🎯 距 ${rung.zh}：还差 ${shortfall}`,
  }),
  topLevel: { en: "🏆 Top level V3 reached", zh: "🏆 已达最高等级 V3" },
  demotion: (target: Text, days: number) => ({
    en: `⚠️ Demotion warning: drops to ${target.en} in ${days} days`,
    zh: `⚠️ 降级警告：${days} 天后将降至 ${target.zh}`,
  }),

  teamLocked: {
    en: "Team view requires CV or higher.",
    zh: "您当前等级暂不开放团队结构查看权限（CV 起可看 1 层）。",
  },
  teamSize: (total: number, depth: number) => ({
    en: `👥 B · 1st Circle: ${total} (depth ${depth} visible)`,
    zh: `👥 B 第一商圈共 ${total} 人（可见 ${depth} 层）`,
  }),
  teamLevel: (level: Text, count: number) => ({
    en: `  • ${level.en}: ${count}`,
    zh: `  • ${level.zh}: ${count}`,
  }),
  deeperLayers: { en: "(Deeper layers coming soon)", zh: "（C/D 层数据将在后续版本开放）" },

  adviceAtTop: { en: "🏆 Top level reached.", zh: "🏆 已达最高等级 V3，继续保持团队稳定即可。" },
  adviceInEvaluation: (level: Text) => ({
    en: `📈 You are being evaluated as ${level.en}. Reach the milestones on your VIP page to earn the formal level.`,
    zh: `📈 你正处于 ${level.zh} 考核期，按期达成 VIP 页面上的里程碑，即可转为正式等级。`,
  }),
  criteriaMet: (rung: Text) => ({
    en: `🎉 You've met all ${rung.en} criteria. Next cron will auto-promote you.`,
    zh: `🎉 你已满足 ${rung.zh} 的所有条件，下一次系统计算（每日 03:00 UTC）会自动晋升。`,
  }),
  adviceToInvite: (rung: Text, shortfall: number) => ({
    en: `📈 Need ${shortfall} more active B · 1st Circle members for ${rung.en}. Invite new users and keep them active.`,
    zh: `📈 距 ${rung.zh} 还差 ${shortfall} 名 B 第一商圈活跃成员。建议：邀请新用户并保持其 12 个月内活跃。`,
  }),
  adviceToCultivate: (rung: Text, shortfall: number, member: Text) => ({
    en: `📈 Need ${shortfall} more ${member.en}-level B · 1st Circle members for ${rung.en}. Cultivate from existing B · 1st Circle.`,
    zh: `📈 距 ${rung.zh} 还差 ${shortfall} 名 ${member.zh} 等级 B 第一商圈成员。建议：从现有 B 第一商圈中培养下一批 ${member.zh}（推荐 / 帮助他们达成晋升条件）。`,
  }),

  noNominations: { en: "📋 No nominations found.", zh: "📋 暂无相关推荐记录。" },
  nominationCount: (count: number) => ({ en: `📋 ${count} nominations:`, zh: `📋 共 ${count} 条推荐记录：` }),
  nominatedByMe: { en: "out", zh: "我推荐他人" },
  nominatedByOther: { en: "in", zh: "他人推荐我" },
  daysLeft: (days: number) => ({ en: ` (${days}d left)`, zh: `（剩 ${days} 天）` }),
};
