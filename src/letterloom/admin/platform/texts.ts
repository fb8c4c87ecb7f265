/**
 * Supplies the wording of the platform admin page: access refusal, placeholder tabs, and the
 * pricing editor with its field labels and outcomes. Fixed phrases are language pairs, while the
 * one phrase that contains a count is a function returning such a pair.
 */
export const textRule = "zhAndTw";

/**
 * The minimum of 5 characters for a reason is written out in notice, reason and reasonTooShort, in
 * both languages. These are words only and enforce nothing, so a changed limit must be changed in
 * each of them.
 */
export const texts = {
  title: { en: "Letterloom Platform Admin", zh: "letterloom 平台管理" },
  denied: { en: "Access denied", zh: "无权访问" },
  adminsOnly: { en: "Platform admins only", zh: "仅 Zumi 平台管理员可进入此页面" },
  backHome: { en: "Back home", zh: "返回首页" },
  comingSoon: { en: "Coming Soon", zh: "即将上线" },
  placeholder: {
    en: "Placeholder. Real logic in upcoming batches.",
    zh: "本 Tab 为占位，未来批次接入实际逻辑",
  },

  pricing: { en: "Pricing", zh: "套餐价格" },
  notice: {
    en: "Requires Admin Mode session. Every save writes to admin_audit_logs. Reason required ≥5 chars.",
    zh: "需先在 Admin 模式下进入；保存任何项均会写入 admin_audit_logs 审计日志。修改原因必填 ≥5 字。",
  },
  // The count goes into both languages at once: 3 gives "⚠️ 3 keys missing in DB" and the matching
  // Chinese sentence.
  keysMissing: (count: number) => ({
    en: `⚠️ ${count} keys missing in DB`,
    zh: `⚠️ 有 ${count} 项未在数据库中找到`,
  }),
  note: { en: "Note", zh: "说明" },
  noteText: {
    en: "21 letterloom keys (personal free/pro + enterprise team/business + archive/draft/ai/sync). The lite/max/eternal USD tiers in §4.3 will be migrated in a later batch.",
    zh: "本批入库 21 项 letterloom 配置（个人 free/pro + 机构 team/business + 归档/草稿/AI/同步）。文档 §4.3 中提到的 lite/max/eternal 4 档 USD 体系将由后续批次迁移。",
  },
  current: { en: "Current", zh: "当前值" },
  edit: { en: "Edit", zh: "修改" },
  missing: { en: "Missing", zh: "未入库" },
  newValue: { en: "New value", zh: "新值" },
  reason: { en: "Reason (≥5 chars)", zh: "修改原因（≥5 字）" },
  sampleReason: { en: "e.g. per Dec ops review", zh: "例如：根据 12 月运营会决议调整" },
  save: { en: "Save", zh: "保存" },
  cancel: { en: "Cancel", zh: "取消" },
  enterValue: { en: "Enter new value", zh: "请输入新值" },
  invalidNumber: { en: "Invalid number", zh: "请输入合法数字" },
  reasonTooShort: { en: "Reason must be ≥5 chars", zh: "修改原因 ≥5 字" },
  saved: { en: "Saved · audit logged", zh: "已保存 · 已记录 audit log" },
  saveFailed: { en: "Save failed", zh: "保存失败" },
};

/**
 * Keyed by refusal code, unlike the texts above, so the spelling of the keys matters. A code other
 * than these two finds undefined.
 */
export const refusals = {
  no_session: { en: "Enter Admin Mode first.", zh: "请先进入 Admin 模式" },
  out_of_range: { en: "The value is outside the allowed range.", zh: "新值超出允许范围" },
};
