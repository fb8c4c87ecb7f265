export const texts = {
  current: { en: "Current plan", zh: "当前套餐" },
  yours: { en: "Your plan", zh: "你的套餐" },
  free: { en: "Free", zh: "免费" },
  price: (quon: string) => ({ en: `${quon} Quon/mo`, zh: `${quon} Quon/月` }),
  emailQuota: { en: "Email quota", zh: "邮件配额" },
  aiCalls: { en: "AI calls", zh: "AI 调用" },
  archive: { en: "Archive", zh: "归档年限" },
  forever: { en: "Forever", zh: "永久" },
  years: (years: number) => ({ en: `${years} yr`, zh: `${years} 年` }),
  upgrade: (name: string) => ({ en: `Upgrade to ${name}`, zh: `升级到 ${name}` }),
  upgradeSoon: (name: string) => ({
    en: `🚀 Upgrade to ${name} coming soon`,
    zh: `🚀 升级 ${name} 流程即将上线`,
  }),
  historySoon: { en: "📋 One-time purchase history coming soon", zh: "📋 单次付费记录功能即将上线" },
};
