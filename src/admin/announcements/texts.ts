export const texts = {
  heading: { en: "Announcements", zh: "公告 / 突发推送" },
  new: { en: "New", zh: "新建" },
  title: { en: "Title", zh: "标题" },
  body: { en: "Body", zh: "正文" },
  severity: { en: "Severity", zh: "级别" },
  endsAt: { en: "Ends at", zh: "结束时间(可选)" },
  until: (end: string) => ({ en: `until ${end}`, zh: `至 ${end}` }),
  allUsers: { en: "All users", zh: "全体用户" },
  countries: { en: "Country codes (CN,AU)", zh: "国家代码,逗号分隔 (CN,AU)" },
  knownCountries: {
    en: "A country reaches only users who have verified a phone number. Of others it is not known.",
    zh: "按国家发布仅送达已验证手机号的用户，其他用户的国家未知",
  },
  minLevel: { en: "Min VIP level", zh: "最低 VIP 等级 (cv/v/v1...)" },
  note: {
    en: "urgent/legal forced; info/warning dismissible.",
    zh: "urgent / legal 强制送达不可关闭；info / warning 用户可永久 dismiss。",
  },
  onDesktop: {
    en: "On desktops it is found only under Notifications.",
    zh: "桌面版仅在「通知中心」显示",
  },
  saveDraft: { en: "Save draft", zh: "存草稿" },
  publishNow: { en: "Publish", zh: "立即发布" },
  publish: { en: "Publish", zh: "发布" },
  revoke: { en: "Revoke", zh: "撤回" },
  confirmRevoke: { en: "Revoke?", zh: "确认撤回？" },
  required: { en: "Title/body required", zh: "标题/内容不能为空" },
  published: { en: "Published", zh: "已发布" },
  draftSaved: { en: "Draft saved", zh: "已存草稿" },
  revoked: { en: "Revoked", zh: "已撤回" },
  none: { en: "No announcements", zh: "暂无公告" },
};

export const refusals = {
  empty_audience: {
    en: "Choose all users, a country or a VIP level.",
    zh: "请选择全体用户、国家或 VIP 等级",
  },
  empty_country_list: { en: "Enter at least one country code.", zh: "请至少填写一个国家代码" },
  unknown_level: {
    en: "There is no such VIP level. Enter cv, v, v1, v2 or v3.",
    zh: "没有这个 VIP 等级，请填写 cv、v、v1、v2 或 v3",
  },
  already_ended: { en: "This announcement has already ended.", zh: "此公告已结束" },
  not_a_draft: { en: "Only a draft can be published.", zh: "只有草稿可以发布" },
};
