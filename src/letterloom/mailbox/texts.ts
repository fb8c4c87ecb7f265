export const texts = {
  linked: { en: "Linked Inboxes", zh: "已绑邮箱" },
  add: { en: "Add", zh: "添加" },
  startFailed: { en: "Failed", zh: "启动失败" },
  none: { en: "No inbox linked yet", zh: "尚未绑定任何邮箱" },
  verified: { en: "Verified", zh: "已验证" },
  role: { en: "Role", zh: "用途分类" },
  signature: { en: "Identity signature", zh: "身份签名（出现在邮件末尾）" },
  sampleSignature: { en: "e.g. Alex · Zumi Founder", zh: "例：小雨 · Zumi 创始人" },
  unbind: { en: "Unbind", zh: "解绑" },
  askToUnbind: (name: string) => ({ en: `Unbind ${name}?`, zh: `解绑 ${name}？相关邮件元数据保留。` }),
  unbound: { en: "Unbound", zh: "已解绑" },
};

export const MAILBOX_ROLES = [
  { value: "personal", label: { en: "Personal", zh: "私人" } },
  { value: "business", label: { en: "Business", zh: "商务" } },
  { value: "mixed", label: { en: "Mixed", zh: "混合" } },
];
