/** Only true grants a permission. */
export type Permissions = Record<string, boolean>;

/**
 * Sorted, so two records with the same grants give equal lists whatever the order of their keys. {
 * "ops.publish": true, "finance.view": true, "support.reply": false } gives finance.view,
 * ops.publish.
 */
export const grantedKeys = (permissions: Permissions) =>
  Object.keys(permissions)
    .filter((key) => permissions[key])
    .sort();

/**
 * Labels for the known keys, in titled groups. grantedKeys does not consult this table, so a
 * granted key that is absent here is still returned.
 */
export const ORG_PERMISSION_GROUPS = [
  {
    title: { en: "Finance", zh: "财务" },
    permissions: [
      { key: "finance.view", en: "View ledger", zh: "查看账本" },
      { key: "finance.withdraw", en: "Withdraw", zh: "发起提现" },
    ],
  },
  {
    title: { en: "Support", zh: "客服" },
    permissions: [
      { key: "support.reply", en: "Reply customers", zh: "回复客户" },
      { key: "support.refund", en: "Process refunds", zh: "处理退款" },
    ],
  },
  {
    title: { en: "Ops", zh: "运营" },
    permissions: [
      { key: "ops.publish", en: "Publish content", zh: "发布内容" },
      { key: "ops.campaign", en: "Campaigns", zh: "运营活动" },
    ],
  },
  {
    title: { en: "Content", zh: "内容" },
    permissions: [
      { key: "content.edit", en: "Edit listings/info", zh: "编辑商品/资料" },
      { key: "content.moderate", en: "Moderate UGC", zh: "审核 UGC" },
    ],
  },
];
