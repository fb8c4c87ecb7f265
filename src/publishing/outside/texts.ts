/**
 * Supplies the bilingual wording for publishing to more platforms, with counts and the referral
 * number filled in by small functions. The refusals reuse two of these texts, keyed by failure
 * code.
 */
export const texts = {
  title: { en: "📡 Publish to more platforms", zh: "📡 发布到更多平台" },
  description: { en: "Pick targets, publish in one shot.", zh: "勾选目标平台，一键同步发布。" },
  includeReferral: { en: "Include Zumi referral", zh: "自带 Zumi 邀请码" },
  linkCarries: (number: string) => ({ en: `Link will carry ref=${number}`, zh: `分享链接含 ref=${number}` }),
  noReferral: { en: "Off — no referral link in caption", zh: "关闭则不附带邀请链接（隐私场景）" },
  publishTo: (count: number) => ({ en: `Publish to ${count}`, zh: `发布到 ${count} 个平台` }),
  publishedTo: (count: number) => ({ en: `Published to ${count} 🎉`, zh: `已发布到 ${count} 个平台 🎉` }),
  needsPremium: { en: "Video posting requires Ayrshare Premium", zh: "视频发布需 Ayrshare Premium 套餐" },
  freePlan: {
    en: "Free plan can't post videos. Tap upgrade to view plans.",
    zh: "当前账户为免费版，暂不支持发视频。点击升级查看方案。",
  },
  deleted: {
    en: "This video was deleted in the meantime, so it is not published.",
    zh: "这个视频已被删除，因此不会发布。",
  },
  upgrade: { en: "Upgrade", zh: "升级" },
};

/**
 * The keys must equal the failure codes. MorePlatforms also tests for plan_upgrade_required by
 * name and then shows its own toast with an upgrade button.
 */
export const refusals = {
  plan_upgrade_required: texts.needsPremium,
  publication_deleted: texts.deleted,
};
