export const texts = {
  panel: { en: "Panel", zh: "面板" },
  unknownPanel: { en: "Unknown panel", zh: "未知面板" },

  knowledge: {
    personal: { en: "My notes", zh: "我的笔记" },
    enterprise: { en: "Enterprise knowledge base", zh: "企业知识库" },
  },
  knowledgeNotice: {
    en: "Knowledge base ships in batch 5.1 (Notion / FAQ / SOP + My AI sources).",
    zh: "知识库模块将在批 5.1 上线（Notion / FAQ / SOP + My AI 数据源）。",
  },

  appsScope: {
    personal: { en: "Personal scope: items you own", zh: "个人范围:仅本人创建/拥有" },
    enterprise: { en: "Enterprise scope: only this enterprise", zh: "企业范围:仅本企业相关业务量" },
  },

  myLegalStatus: { en: "My Legal Status", zh: "我的法务状态" },
  kycStatus: { en: "KYC status", zh: "KYC 状态" },
  userAgreements: { en: "User agreements", zh: "查看用户协议" },
  signedVersions: { en: "Signed agreement versions", zh: "已签署的协议版本" },
  view: { en: "View", zh: "查看" },
  enterpriseLegal: { en: "Legal & Compliance", zh: "法务与合规" },
  enterpriseKycStatus: { en: "Enterprise KYC status", zh: "企业 KYC 状态" },
  activeAgreements: { en: "Active agreements (read-only)", zh: "当前生效协议(只读)" },
  none: { en: "None", zh: "暂无" },
  notSubmitted: { en: "Not submitted", zh: "未提交" },
  approved: { en: "Approved", zh: "已通过" },
  pending: { en: "Pending", zh: "审核中" },
  rejected: { en: "Rejected", zh: "已拒绝" },

  announcements: { en: "Platform announcements (read-only)", zh: "平台公告(只读)" },
  announcementsNote: {
    en: "Announcements are platform-managed. View-only here.",
    zh: "公告由平台统一发布,此处仅供查看。",
  },
  noAnnouncements: { en: "No live announcements", zh: "暂无生效公告" },

  splits: { en: "Enterprise business splits (read-only)", zh: "本企业业务分成(只读)" },
  splitsNote: (n: number) => ({
    en: `${n} items. Platform admins manage edits.`,
    zh: `共 ${n} 项,平台管理员可编辑。`,
  }),
  noSplits: { en: "No business splits linked to this enterprise yet", zh: "本企业暂未关联任何业务分成" },
  active: { en: "active", zh: "启用" },
  inactive: { en: "inactive", zh: "停用" },

  partners: { en: "Enterprise partners (read-only)", zh: "本企业合作方(只读)" },
  partnersNote: { en: "Partners are managed by platform admins.", zh: "合作方由平台管理员录入。" },
  noPartners: { en: "No partners linked", zh: "暂无关联合作方" },
};
