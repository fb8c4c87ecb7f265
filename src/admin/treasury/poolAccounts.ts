/**
 * Names the nine treasury pools in English and Chinese, in the order in which the panel draws
 * their cards. The numbers are strings because their leading zeros count when they are matched
 * against the pools read.
 */
export const treasuryPoolAccounts = [
  { number: "00880099001", en: "STO Asset Pool", zh: "STO 资产池" },
  { number: "00880099002", en: "VIP Pool", zh: "VIP 资金池" },
  { number: "00880099003", en: "CV Lottery", zh: "CV 抽奖" },
  { number: "00880099004", en: "Major Contribution", zh: "重大贡献" },
  { number: "00880099005", en: "Charity Green", zh: "慈善 Green" },
  { number: "00880099006", en: "Charity Peace", zh: "慈善 Peace" },
  { number: "00880099007", en: "Charity General", zh: "慈善 General" },
  { number: "00880099008", en: "Maintenance", zh: "平台维护" },
  { number: "00880099009", en: "Tax+Compliance", zh: "税+合规" },
];
