export const texts = {
  smartLearning: { en: "Smart Learning", zh: "智能学习" },
  smartLearningNote: { en: "AI learns from your handling patterns", zh: "AI 会根据你的处理习惯自动学习" },
  address: { en: "email address", zh: "邮箱地址" },
  notAnAddress: { en: "Please enter a whole email address", zh: "请输入完整的邮箱地址" },
  whitelist_contacts: {
    title: { en: "Whitelist (VIP)", zh: "白名单（VIP）" },
    none: { en: "No VIP contacts yet", zh: "暂无白名单联系人" },
    added: { en: "Added to whitelist", zh: "已加入白名单" },
  },
  blacklist_contacts: {
    title: { en: "Blacklist (Mute)", zh: "黑名单（不打扰）" },
    none: { en: "No muted contacts yet", zh: "暂无黑名单联系人" },
    added: { en: "Added to blacklist", zh: "已加入黑名单" },
  },
};
