export const texts = {
  title: { en: "Delegates", zh: "权限授权管理" },
  note: {
    en: 'Grant / revoke via chat: tell My AI "grant 21150001234 ads admin" or "revoke ...".',
    zh: "授权与撤销请通过聊天:对 My AI 说「授予 21150001234 广告管理权限」或「撤销 ...」。",
  },
  none: { en: "No delegates", zh: "暂无授权记录" },
  trustRoot: { en: "Trust Root", zh: "信任根" },
  fullAccess: { en: "Full access", zh: "全部权限" },
  granted: { en: "Granted", zh: "授予于" },
  protected: { en: "Protected", zh: "受保护" },
};
