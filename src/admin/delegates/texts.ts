/**
 * Holds the English and Chinese wording of the delegates panel. `onlyOwn` belongs to the fallback
 * read, which returns the operator's own grants, and `note` introduces the SQL statement.
 */
export const texts = {
  title: { en: "Delegates", zh: "权限授权管理" },
  note: {
    en: "No screen grants or revokes. To take all of someone's rights at once, run this in the database's SQL editor, with their Zumi number:",
    zh: "此处不能授权或撤销。要立即撤销某人的全部权限，请在数据库的 SQL 编辑器中运行以下语句（填入对方的 Zumi 号）：",
  },
  copy: { en: "Copy", zh: "复制" },
  copied: { en: "Copied", zh: "已复制" },
  onlyOwn: {
    en: "The list could not be loaded. These are your own rights alone.",
    zh: "列表加载失败，以下仅为你自己的权限。",
  },
  none: { en: "No delegates", zh: "暂无授权记录" },
  trustRoot: { en: "Trust Root", zh: "信任根" },
  fullAccess: { en: "Full access", zh: "全部权限" },
  granted: { en: "Granted", zh: "授予于" },
  protected: { en: "Protected", zh: "受保护" },
};
