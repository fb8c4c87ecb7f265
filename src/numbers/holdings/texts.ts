export const texts = {
  title: { en: "My Zumi Numbers", zh: "我的 Zumi 号" },
  market: { en: "Market", zh: "市场" },
  none: { en: "You don't hold any Zumi numbers yet", zh: "你还没有持有任何 Zumi 号" },
  listedOnSecondary: { en: "✓ Listed on Secondary Market", zh: "✓ 已在二级市场挂售" },

  benefitNumber: { en: "My Benefit Number", zh: "我的权益号" },
  kycDone: { en: "KYC ✓", zh: "已实名 ✓" },
  kycRequired: { en: "KYC required", zh: "需实名认证" },
  notSet: { en: "Not set", zh: "未设置" },
  benefitTerms: (fee: number) => ({
    en: `Main number is fee-exempt. Switching costs ${fee} Quon after KYC.`,
    zh: `主号免持有费。完成实名后可更换，每次 ${fee} Quon。`,
  }),

  benefit: { en: "Benefit", zh: "权益号" },
  list: { en: "List", zh: "挂售" },
  setAsBenefit: { en: "Set as Benefit", zh: "设为权益号" },
  renew: { en: "Renew", zh: "续费" },
  benefitStays: {
    en: "Your benefit number cannot be sold or borrowed against",
    zh: "权益号不可出售或抵押",
  },
  kycToSwitch: { en: "Complete KYC to switch to benefit number", zh: "完成实名认证后可设为权益号" },
  collateral: { en: "Locked as loan collateral", zh: "已作为贷款抵押品锁定" },
  frozen: { en: "Frozen for unpaid holding fee", zh: "因欠缴持有费被冻结" },
  quarantineEnds: (date: string) => ({
    en: `Quarantine ends ${date}. Then the number goes to the pool`,
    zh: `30 天隔离期至 ${date}，之后号码将释放回号码池`,
  }),

  feeOfBenefit: { en: "🌟 Main · Free", zh: "🌟 主号 · 免费" },
  feeFree: { en: "Fee-free", zh: "免持有费" },
  feePaid: (until: string) => ({ en: `Paid · ${until}`, zh: `已缴至 ${until}` }),
  feeDue: (days: number) => ({ en: `Due in ${days}d`, zh: `${days} 天后到期` }),
  feeOverdue: (days: number) => ({ en: `🔴 Overdue ${days}d`, zh: `🔴 逾期 ${days} 天` }),
  feeFrozen: { en: "❄️ Frozen", zh: "❄️ 已冻结" },

  processing: { en: "Processing...", zh: "处理中..." },
  swapTitle: { en: "Switch Benefit Number", zh: "更换权益号" },
  current: { en: "Current: ", zh: "当前：" },
  noNumber: { en: "none", zh: "无" },
  next: { en: "New: ", zh: "新号码：" },
  swapCost: (fee: number) => ({
    en: `This will deduct ${fee} Quon (non-refundable).`,
    zh: `将扣除 ${fee} Quon（不可退还）。`,
  }),
  swapNote: {
    en: "The old number will be released to the pool; the new one becomes fee-exempt. Contacts are not notified: tell them the new one.",
    zh: "原号码将释放回号码池；新号码免持有费。联系人不会收到通知，请自行告知新号码。",
  },
  givenUp: (price: string) => ({
    en: `You bought the old number for ${price}, which does not come back.`,
    zh: `原号码是你以 ${price} 购入的，该款项不会退还。`,
  }),
  linksStay: {
    en: "For 30 more days you can sign in with the old number, and its links to your shop and your invitations work.",
    zh: "30 天内仍可用原号码登录，原号码的店铺链接和邀请链接也继续有效。",
  },
  confirmSwap: (fee: number) => ({ en: `Confirm (${fee} Quon)`, zh: `确认（${fee} Quon）` }),
  swapped: (number: string) => ({
    en: `✅ Benefit number switched to ${number}`,
    zh: `✅ 权益号已更换为 ${number}`,
  }),
  swapFailed: { en: "Swap failed", zh: "更换失败" },

  renewTitle: { en: "Renew Holding Fee", zh: "续缴持有费" },
  number: { en: "Number: ", zh: "号码：" },
  renewCost: (year: number) => ({
    en: `This will deduct 5 Quon for the year ${year}.`,
    zh: `将扣除 5 Quon，缴纳 ${year} 年度的持有费。`,
  }),
  yearlyFee: {
    en: "Holding fee is a flat 5 Quon/year per number. KYC main number is always free.",
    zh: "持有费为每个号码每年 5 Quon。实名主号永久免费。",
  },
  renewUnfreezes: { en: "🔓 Renewing will unfreeze this number.", zh: "🔓 续费后该号码将解冻。" },
  confirmRenewal: { en: "Confirm Renewal", zh: "确认续费" },
  renewed: (number: string, until: string) => ({
    en: `✅ Renewed ${number} until ${until}`,
    zh: `✅ ${number} 已续费至 ${until}`,
  }),
  renewFailed: { en: "Renew failed", zh: "续费失败" },
};
