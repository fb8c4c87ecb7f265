export const textRule = "zhAndTw";

export const texts = {
  title: { en: "My AI Wallet", zh: "My AI 钱包" },
  back: { en: "Back", zh: "返回" },

  balance: { en: "AI wallet balance", zh: "AI 钱包余额" },
  mainWallet: { en: "Main wallet", zh: "主钱包" },
  paused: { en: "Paused", zh: "已暂停" },
  stopped: { en: "Stopped", zh: "已停用" },
  notActivated: { en: "Not activated", zh: "未启用" },
  alive: { en: "Alive", zh: "可用" },

  checks: { en: "Three Checks", zh: "三检查" },
  contract: { en: "Risk contract", zh: "风险自担合约" },
  signed: { en: "Signed", zh: "已签" },
  notSigned: { en: "Not signed", zh: "未签" },
  authorization: { en: "Authorization", zh: "执行授权" },
  active: { en: "Active", zh: "活跃" },
  none: { en: "None", zh: "未设置" },
  walletStatus: { en: "Wallet status", zh: "钱包状态" },

  actions: { en: "Actions", zh: "操作" },
  signContract: { en: "Sign contract", zh: "签署合约" },
  setAuthorization: { en: "Set authorization", zh: "设置授权" },
  modifyAuthorization: { en: "Modify authorization", zh: "修改授权" },
  topUp: { en: "Top up AI wallet", zh: "充值 AI 钱包" },
  wayBack: { en: "Sign the contract again to restart My AI.", zh: "重新签署合约即可恢复 My AI。" },

  summary: { en: "Active authorization", zh: "当前授权摘要" },
  expires: { en: "Expires", zh: "过期时间" },
  indefinite: { en: "Indefinite", zh: "无限期" },

  recentTasks: { en: "Recent tasks", zh: "近期任务" },
  samples: { en: "Examples. None of this was charged.", zh: "以下为示例，未产生任何扣款。" },
  noTasks: { en: "No tasks yet", zh: "暂无任务" },
  taskStatus: {
    running: { en: "Running", zh: "执行中" },
    succeeded: { en: "Done", zh: "成功" },
    failed: { en: "Failed", zh: "失败" },
    queued: { en: "Queued", zh: "排队" },
  },
};
