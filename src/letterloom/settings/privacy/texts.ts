export const texts = {
  privacy: { en: "🔒 Privacy", zh: "🔒 隐私模式" },
  neverStored: { en: "Email body never stored", zh: "邮件正文不入库" },
  neverStoredNote: { en: "Default for Lite · Streamed from Gmail", zh: "Lite 套餐默认 · 实时从 Gmail 拉取" },
  encrypted: { en: "Encrypted body storage", zh: "邮件正文加密存储" },
  encryptedNote: { en: "AES-256 E2E", zh: "AES-256 端到端" },
  comingSoon: { en: "🚀 Coming soon", zh: "🚀 即将上线" },
  noTraining: {
    en: "📌 Your email body is never used for any AI training.",
    zh: "📌 你的邮件正文绝不会用于任何 AI 训练。",
  },

  export: { en: "📦 Export", zh: "📦 数据导出" },
  exportNote: {
    en: "Download all metadata (subject / time / contacts), no body",
    zh: "下载所有邮件元数据（subject / 时间 / 关系），不含正文",
  },
  exportButton: { en: "Export metadata.json", zh: "导出 metadata.json" },
  exportSoon: { en: "🚀 Export coming soon", zh: "🚀 数据导出即将上线" },

  wipe: { en: "🗑️ Wipe all data", zh: "🗑️ 清除全部数据" },
  wipeNote: {
    en: "Permanently delete all letterloom settings / relationships / summaries. Gmail itself unaffected.",
    zh: "永久删除所有 letterloom 设置 / 关系 / 摘要。Gmail 邮箱不受影响。",
  },
  wipeButton: { en: "Wipe all letterloom data", zh: "清除所有 letterloom 数据" },
  wipeNow: { en: "Delete all", zh: "全部清除" },
  wipeQuestions: [
    { en: "Delete all letterloom data? (1/3)", zh: "确定要清除所有 letterloom 数据吗？(1/3)" },
    {
      en: "Confirm again: threads/relationships/settings all gone. (2/3)",
      zh: "二次确认：所有线程、关系、设置都会清除。(2/3)",
    },
    { en: "Last chance: irreversible! (3/3)", zh: "最后一次：此操作不可逆！(3/3)" },
  ],
  wipeSoon: { en: "🚀 Wipe coming soon", zh: "🚀 清除流程即将上线" },
  notWiped: { en: "Nothing was deleted.", zh: "没有删除任何数据。" },

  overview: { en: "Read Zumi letterloom product overview", zh: "查看 Zumi letterloom 产品介绍" },
  overviewSoon: { en: "📖 Product page coming soon", zh: "📖 产品介绍即将上线" },
};
