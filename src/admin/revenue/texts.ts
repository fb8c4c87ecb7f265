export const splitTexts = {
  none: { en: "No split rules", zh: "暂无分成规则" },
  paused: {
    en: "While this is off, nobody can make payments of this kind.",
    zh: "停用期间，所有用户都无法进行此类付款",
  },
  items: { en: "Split items", zh: "分配项" },
  keyExample: { en: "key (e.g. owner)", zh: "项名(如:赛事所有人)" },
  ratioOf: (key: string) => ({ en: `Ratio of ${key}`, zh: `${key} 的比例` }),
  add: { en: "Add item", zh: "添加项" },
  ecosystem: { en: "ecosystem_ratio (Zumi 生态)", zh: "ecosystem_ratio (Zumi 生态)" },
  keyRequired: { en: "Key required", zh: "项名不能为空" },
  duplicateKey: (key: string) => ({ en: `Duplicate key: ${key}`, zh: `项名重复: ${key}` }),
  ecosystemRange: { en: "ecosystem_ratio must be 0-1", zh: "ecosystem_ratio 必须 0-1" },
  paidKey: {
    en: "Payments use this key, so it cannot be deleted or renamed. Set its ratio to 0 instead.",
    zh: "业务按此项名分账，不能删除或改名；如不分配，请把比例设为 0。",
  },
};

export const ratioTexts = {
  split: { en: "§2.2 Profit Split", zh: "§2.2 利润分配比例" },
  splitNote: { en: "9 items must sum to 1.00", zh: "9 项之和必须 = 1.00" },
  tax: { en: "Tax Reserve", zh: "税务储备" },
  taxNote: { en: "Pre-tax reserve (independent)", zh: "税前预扣比例（独立项）" },
  reset: { en: "Reset", zh: "撤销" },
  saved: { en: "Saved", zh: "保存成功" },
  updated: (count: number) => ({ en: `${count} updated`, zh: `${count} 项已更新` }),
  wrongSum: { en: "§2.2 split ratios must sum to 1.00", zh: "§2.2 分配比例之和必须 = 1.00" },
};

export const divisionTexts = {
  form: { en: "Add / Update", zh: "添加 / 更新" },
  submit: { en: "Submit", zh: "提交" },
  badCode: { en: "country_code must be 2 letters", zh: "country_code 必须是 2 字母" },
  numberMissing: { en: "Enter Zumi number", zh: "请输入 Zumi 号" },
  numberUnknown: { en: "Zumi number not found", zh: "未找到该 Zumi 号" },
  added: { en: "Added", zh: "已添加" },
  none: { en: "No country divisions", zh: "暂无国家分舵" },
  confirmDelete: (code: string) => ({ en: `Delete ${code}?`, zh: `确认删除 ${code}?` }),
};
