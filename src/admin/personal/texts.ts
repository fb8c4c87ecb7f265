/**
 * Holds the bilingual wording of the personal admin home and, separately, the titles of its
 * panels. The tiles use the short names from the first set, while PersonalAdminPanelPage hands the
 * second to PanelPage.
 */
export const texts = {
  title: { en: "My Admin", zh: "我的 Admin" },
  knowledge: { en: "Knowledge", zh: "知识库" },
  knowledgeNote: { en: "My notes / SOPs", zh: "我的笔记 / SOP" },
  apps: { en: "Apps Hub", zh: "Apps Hub" },
  appsNote: { en: "My apps overview", zh: "我的业务总览" },
  legal: { en: "Legal", zh: "法务与合规" },
  legalNote: { en: "KYC / agreements", zh: "KYC / 协议" },
  creations: { en: "My Creations", zh: "我的创作品" },
  creationsNote: { en: "Numbers / Image / Video…", zh: "号码 / 图片 / 视频…" },
  contractTest: { en: "[Temp] MyAI contract sign test", zh: "[临时] My AI 合约签署测试" },
  authorizationTest: { en: "[Temp] MyAI authorization test", zh: "[临时] My AI 授权设置测试" },
  test: { en: "Test", zh: "测试" },
};

/**
 * Keyed by panel, with the same words that end the tile paths, such as knowledge in
 * /home/admin/me/knowledge.
 */
export const PERSONAL_PANEL_TITLES = {
  knowledge: { en: "My Knowledge Base", zh: "我的知识库" },
  apps: { en: "My Apps Hub", zh: "我的 Apps Hub" },
  legal: { en: "My Legal & Compliance", zh: "我的法务与合规" },
};
