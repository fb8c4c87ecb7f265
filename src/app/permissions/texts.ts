/**
 * Wording of the permissions page and its rows, resolved by `t` while drawing. `granted` and
 * `denied` are labels of icons, heard rather than seen, while `allow` and `battery.enable` are the
 * prompts a row shows until it has an answer.
 */
export const texts = {
  title: { en: "Enable full experience", zh: "开启完整体验" },
  subtitle: {
    en: "Zumi needs the following permissions to work properly",
    zh: "为了让通话、扫码和定位正常工作，Zumi 需要以下权限",
  },
  allow: { en: "Allow", zh: "授权" },
  granted: { en: "Granted", zh: "已授权" },
  denied: { en: "Denied", zh: "已拒绝" },
  battery: {
    title: { en: "Battery optimization", zh: "电池优化白名单" },
    badge: { en: "Recommended", zh: "强烈推荐" },
    description: {
      en: "Keep call & message push working when screen is off",
      zh: "锁屏后仍能收到来电提醒和消息推送",
    },
    enable: { en: "Enable", zh: "去开启" },
    openSettings: { en: "Not working? Open system settings", zh: "无效？打开系统设置手动添加" },
  },
  allowAll: { en: "Allow all", zh: "一键全部授权" },
  continue: { en: "Continue to app", zh: "进入应用" },
  footer: { en: "You can change these anytime in system settings", zh: "你随时可以在系统设置中修改这些权限" },
};
