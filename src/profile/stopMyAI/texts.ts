export const textRule = "zhAndTw";

export const texts = {
  stop: { en: "Stop My AI", zh: "停用 My AI" },
  stopNote: { en: "Drains AI wallet, revokes auth", zh: "退回 AI 钱包余额并撤销授权" },
  stopped: { en: "My AI disabled · How to re-enable", zh: "My AI 已停用 · 如何重新启用" },
  stoppedNote: { en: "Tap to see the 3-step restore guide", zh: "点击查看三步恢复指引" },
  guideTitle: { en: "How to re-enable My AI", zh: "如何重新启用 My AI" },
  guideLead: {
    en: "My AI does not auto-recover after being disabled. Complete these three steps to re-enable:",
    zh: "My AI 停用后不会自动恢复。完成以下三步即可重新启用：",
  },
  guideSteps: [
    {
      en: "Go to the AI Wallet page and re-sign the My AI contract",
      zh: "前往 AI 钱包页面，重新签署 My AI 合约",
    },
    {
      en: "Reconfigure authorization (voice / avatar / wallet limit)",
      zh: "重新设置授权（语音 / 头像 / 钱包额度）",
    },
    { en: "Transfer Quon from your main wallet into the AI wallet", zh: "从主钱包转入 Quon 到 AI 钱包" },
  ],
  guideNote: {
    en: "Once all three are done, My AI will be active again automatically.",
    zh: "三步完成后，My AI 将自动恢复。",
  },
  later: { en: "Later", zh: "稍后" },
  toAIWallet: { en: "Go to AI Wallet", zh: "前往 AI 钱包" },
};
