export const settingsTexts = {
  title: { en: "📧 Zumi letterloom Settings", zh: "📧 Zumi letterloom 设置" },
  save: { en: "Save", zh: "保存设置" },
  saving: { en: "Saving…", zh: "保存中…" },
  saved: { en: "Saved", zh: "已保存" },
  unsaved: { en: "Not saved yet: press “Save” below", zh: "尚未生效：请点击下方的“保存设置”" },
  add: { en: "Add", zh: "添加" },
  remove: (entry: string) => ({ en: `Remove ${entry}`, zh: `移除 ${entry}` }),
};

export const TAB_LABELS = {
  mailbox: { en: "📥 Mailbox", zh: "📥 邮箱绑定" },
  traffic: { en: "📊 Traffic", zh: "📊 流量控制" },
  contacts: { en: "👥 Contacts", zh: "👥 联系人" },
  delegate: { en: "🤖 Delegate", zh: "🤖 分身代答" },
  plan: { en: "💰 Plan", zh: "💰 套餐" },
  health: { en: "📈 Health", zh: "📈 健康" },
  prefs: { en: "⚙️ Prefs", zh: "⚙️ 偏好" },
};
