/*
 * Holds wording as pairs of English and Chinese, from which the drawing component picks one side;
 * the two entries that name platforms are functions, because those names are known only when the
 * text is drawn.
 */
import type { Text } from "@/core/language/text";

export const textRule = "zhAndTw";

export const texts = {
  like: { en: "Like", zh: "点赞" },
  comments: { en: "Comments", zh: "评论" },
  share: { en: "Share", zh: "分享" },
  views: { en: "Views", zh: "浏览" },
  likes: { en: "Likes", zh: "点赞数" },
  shares: { en: "Shares", zh: "分享数" },
  readMore: { en: "Read more", zh: "展开全文" },
  showLess: { en: "Show less", zh: "收起" },
  logIn: { en: "Please log in", zh: "请先登录" },

  more: { en: "More", zh: "更多" },
  delete: { en: "Delete", zh: "删除" },
  confirmDelete: { en: "Delete this post?", zh: "删除这条内容？" },
  deleteIsFinal: {
    en: "Its likes and comments go with it. This cannot be undone.",
    zh: "点赞和评论会一并删除，且无法恢复。",
  },
  // Takes the names in both languages and gives back a pair again, so each sentence carries the
  // names in its own language.
  goneFrom: (platforms: Text) => ({
    en: `It is also deleted from ${platforms.en}.`,
    zh: `${platforms.zh} 上的也会一并删除。`,
  }),
  staysOn: (platforms: Text) => ({
    en: `It stays on ${platforms.en}, where we cannot delete it.`,
    zh: `${platforms.zh} 上的无法由我们删除，会继续保留。`,
  }),
  deleted: { en: "Post deleted", zh: "已删除" },
  deleteFailed: { en: "Could not delete the post", zh: "删除失败" },
};
