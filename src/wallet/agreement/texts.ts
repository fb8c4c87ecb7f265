/**
 * Holds the dialog's own wording in both agreement languages. The dialog indexes each entry with
 * its `language` prop, so an entry that lacks one of the two cannot be used there.
 */
export const AGREEMENT_DIALOG_TEXTS = {
  effective: { en: "Effective", zh: "生效日期" },
  version: { en: "Version", zh: "版本" },
  keyPoints: { en: "Key terms (required reading)", zh: "重点条款（购买前必读）" },
  scrollHint: { en: "Scroll down to read the full agreement", zh: "请向下滚动阅读完整协议" },
  scrolledHint: { en: "You have reached the end. Please confirm below.", zh: "已读完。请勾选下方确认。" },
  checkbox: { en: "I have read and agree to the agreement above", zh: "我已阅读并同意上述协议" },
  cancel: { en: "Cancel", zh: "取消" },
  accept: { en: "Agree and continue", zh: "同意并继续" },
  accepting: { en: "Submitting…", zh: "提交中…" },
};
