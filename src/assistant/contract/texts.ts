export const textRule = "zhAndTw";

export const CONTRACT_ACKNOWLEDGEMENTS = [
  {
    en: "I understand My AI may only use funds I have transferred into the AI execution wallet; the main wallet is never involved.",
    zh: "我已理解 My AI 仅可动用我转入的 AI 执行钱包资金,主钱包永远不参与",
  },
  {
    en: "I have set authorization limits and voluntarily bear the consequences of executions within the authorized scope.",
    zh: "我已设置授权额度并自愿承担授权范围内的执行后果",
  },
  {
    en: "I acknowledge that fulfillment of all Apps Hub third-party apps is the merchant's responsibility; the platform does not endorse fulfillment outcomes.",
    zh: "我已知悉 Apps Hub 所有第三方 App 履约由商家承担,平台不为履约结果背书",
  },
  {
    en: "I acknowledge that I can revoke authorization at any time via the Kill Switch.",
    zh: "我已知悉随时可通过 Kill Switch 撤销授权",
  },
];

export const texts = {
  title: (version: string) => ({
    en: `My AI Risk Self-Bearing Contract ${version}`,
    zh: `My AI 风险自担合约 ${version}`,
  }),
  instruction: {
    en: "Scroll to the bottom and check all 4 clauses to enable signing",
    zh: "请滚动到合约底部并勾选全部 4 项条款后才能签署",
  },
  contractText: { en: "Contract text", zh: "合约正文" },
  scrollHint: { en: "Scroll to bottom", zh: "请继续滚动至合约底部" },
  readFirst: { en: "Please scroll to the bottom of the contract", zh: "请滚动到合约底部" },
  cancel: { en: "Cancel", zh: "取消" },
  sign: { en: "Sign contract", zh: "签署合约" },
  failed: (reason: string) => ({ en: `Sign failed: ${reason}`, zh: `签署失败:${reason}` }),
  signedNow: { en: "Contract signed successfully", zh: "合约签署成功" },
  signedBefore: { en: "Contract already signed", zh: "您已签署该版本合约" },

  signedTitle: { en: "Contract signed", zh: "合约已签署" },
  signedLine: (version: string) => ({
    en: `You have signed contract ${version}`,
    zh: `您已签署 ${version} 版合约`,
  }),
  version: { en: "Version", zh: "版本" },
  signedAt: { en: "Signed at", zh: "签署时间" },
  close: { en: "Close", zh: "关闭" },
};

const updated = {
  en: "The contract has been updated. Reopen Zumi Chat to read and sign the new version.",
  zh: "合约已更新，请重新打开 Zumi Chat，阅读并签署新版本",
};

export const refusals = { version_not_required: updated, other_text: updated };
