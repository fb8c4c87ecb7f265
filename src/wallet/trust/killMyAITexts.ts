/**
 * Holds the English and Chinese wording for disabling My AI, from the warning and confirmation to
 * the result messages. The effects and the re-enabling steps are arrays, so their order here is
 * the order in which a reader iterating over them gets them. The step numbers are part of the
 * strings, so adding or moving a step means renumbering both languages.
 */
export const textRule = "zhAndTw";

/** The stop switch and its confirmation. */
export const killMyAITexts = {
  title: { en: "⚠️ Disable My AI auto-execution?", zh: "⚠️ 确定停用 My AI 自动执行？" },
  warningHeader: { en: "What will happen immediately:", zh: "停用后将立即发生：" },
  effects: [
    { en: "All AI wallet balance returns to your main wallet", zh: "AI 钱包余额全部退回主钱包" },
    {
      en: "Active authorization is revoked — AI stops acting on your behalf",
      zh: "当前授权立即撤销，AI 不再代你执行任何任务",
    },
    { en: "Any in-flight automated tasks will be interrupted", zh: "正在进行的自动任务将被中断" },
  ],
  irreversibleHeader: { en: "⛔ This action is irreversible", zh: "⛔ 此操作不可逆" },
  reenableHeader: {
    en: "To re-enable later, you must redo all three steps:",
    zh: "如需重新启用，需要重做三步：",
  },
  reenableSteps: [
    { en: "1. Re-sign the My AI contract", zh: "1. 重新签署 My AI 合约" },
    {
      en: "2. Reconfigure authorization (voice / avatar / wallet)",
      zh: "2. 重新设置授权（语音 / 头像 / 钱包）",
    },
    { en: "3. Transfer Quon from main wallet into the AI wallet", zh: "3. 从主钱包转账 Quon 到 AI 钱包" },
  ],
  /** What signing the contract does not bring back. */
  delegateStaysOff: {
    en: "If it answered your mail, enable its delegate in Letterloom again, too.",
    zh: "如曾启用邮件分身代答，还需在 Letterloom 中重新启用。",
  },
  cancel: { en: "Cancel", zh: "取消" },
  confirm: { en: "I understand, disable", zh: "我已了解，确认停用" },
  submitting: { en: "Disabling…", zh: "停用中…" },
  // Inserts the amount without rounding or formatting: okWithDrain(12.5) gives "Disabled. 12.5
  // Quon returned to main wallet." The next entry is the wording without an amount.
  okWithDrain: (amount: number) => ({
    en: `Disabled. ${amount} Quon returned to main wallet.`,
    zh: `已停用，${amount} Quon 已退回主钱包`,
  }),
  okNoDrain: { en: "My AI disabled.", zh: "My AI 已停用" },
  failPrefix: { en: "Failed", zh: "停用失败" },
  needAuth: { en: "Please sign in first", zh: "请先登录" },
};
