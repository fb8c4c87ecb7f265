/*
 * Builds the set of words that the interface kit shows, by handing each English text with its
 * Chinese side to the `tx` that it is given. Nothing is remembered here: the words are as current
 * as that `tx`, so they have to be built again when the language changes.
 */
import type { KitTexts } from "@/ui/KitTextsContext";

/** The interface kit's own words, in the user's language. */
export function translateKitTexts(tx: (text: string, options: { zh: string }) => string): KitTexts {
  return {
    back: tx("Back", { zh: "返回" }),
    cancel: tx("Cancel", { zh: "取消" }),
    clear: tx("Clear", { zh: "清除" }),
    close: tx("Close", { zh: "关闭" }),
    hidePassword: tx("Hide password", { zh: "隐藏密码" }),
    invalid: tx("Please check this entry", { zh: "请检查此项" }),
    loadMore: tx("Load more", { zh: "加载更多" }),
    loading: tx("Loading", { zh: "加载中" }),
    notifications: tx("Notifications", { zh: "通知" }),
    required: tx("Please fill this in", { zh: "请填写此项" }),
    retry: tx("Retry", { zh: "重试" }),
    search: tx("Search", { zh: "搜索" }),
    showPassword: tx("Show password", { zh: "显示密码" }),
    somethingWentWrong: tx("Something went wrong", { zh: "出了点问题" }),
    tooLong: tx("This text is too long. Characters to remove:", { zh: "内容过长，需删减的字符数：" }),
  };
}
