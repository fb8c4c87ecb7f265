/**
 * Pairs English and Chinese wording for edit conflicts and on/off labels, next to the text rule
 * exported with them.
 */
export const textRule = "anyZh";

export const texts = {
  changed: { en: "This was changed in the meantime", zh: "内容已在别处更改" },
  kept: {
    en: "It now reads as follows. What you entered is still here.",
    zh: "当前内容如下，你输入的仍然保留。",
  },
  takeTheirs: { en: "Use new version", zh: "采用新内容" },
  keepMine: { en: "Keep mine", zh: "保留我的" },
  on: { en: "On", zh: "开" },
  off: { en: "Off", zh: "关" },
};
