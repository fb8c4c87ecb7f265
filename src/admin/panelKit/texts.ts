import { adminRefusals } from "@/core/admin/adminFailure";

export const words = {
  save: { en: "Save", zh: "保存" },
  saved: { en: "Saved", zh: "已保存" },
  updated: { en: "Updated", zh: "已更新" },
  cancel: { en: "Cancel", zh: "取消" },
  edit: { en: "Edit", zh: "编辑" },
  delete: { en: "Delete", zh: "删除" },
  deleted: { en: "Deleted", zh: "已删除" },
  active: { en: "Active", zh: "启用" },
  approve: { en: "Approve", zh: "批准" },
  reject: { en: "Reject", zh: "拒绝" },
  rejected: { en: "Rejected", zh: "已拒绝" },
  revoked: { en: "Revoked", zh: "已撤销" },
  failed: { en: "Failed", zh: "失败" },
  refresh: { en: "Refresh", zh: "刷新" },
  newValue: { en: "New value", zh: "新值" },
  onlyOperators: { en: "Only operators can read this.", zh: "仅运营人员可见" },
  onlyNewest: (count: number) => ({
    en: `Only the newest ${count} are shown.`,
    zh: `仅显示最新 ${count} 条`,
  }),
  nothingFound: { en: "Nothing found", zh: "未找到" },
  unknownCountry: (typed: string) => ({
    en: `No country has the code "${typed}".`,
    zh: `没有代码为「${typed}」的国家`,
  }),
  presentValue: { en: "Present value", zh: "当前值" },
  sessionNeeded: { en: "Your secondary password opens this page", zh: "请用二级密码进入此页面" },
  notYours: { en: "Not yours to manage", zh: "不在你的管理范围内" },
  whoseModule: (module: string, own: string) => ({
    en: `This needs admin rights for ${module === "*" ? "every module" : `“${module}”`}. Yours cover: ${own}.`,
    zh: `此页需要${module === "*" ? "全部模块" : `「${module}」模块`}的管理权限。你的权限：${own}`,
  }),
  enterPassword: { en: "Enter password", zh: "输入密码" },
  documentReady: { en: "The document is ready.", zh: "文件已就绪" },
};

export const operatorRefusals = {
  ...adminRefusals,
  not_platform_admin: { en: "Your admin rights do not cover this.", zh: "你的管理权限不包含此项" },
  out_of_range: { en: "The value is outside the allowed range.", zh: "新值超出允许范围" },
  wrong_type: { en: "This setting takes another type of value.", zh: "新值的类型与配置项不符" },
  unknown_key: { en: "There is no such setting.", zh: "没有这个配置项" },
  user_not_found: { en: "User not found", zh: "未找到该 Zumi 号对应用户" },
};
