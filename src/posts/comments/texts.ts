export const textRule = "translated";

export const texts = {
  none: { en: "Be the first to comment", zh: "抢沙发 · 发表第一条评论" },
  field: { en: "Write a comment...", zh: "写下你的评论..." },
  send: { en: "Send", zh: "发送" },
  remove: { en: "Delete comment", zh: "删除评论" },
  removeQuestion: { en: "Delete this comment?", zh: "删除这条评论？" },
};

export const refusals = {
  RATE_LIMITED: {
    en: "You are commenting too fast. Please wait a minute.",
    zh: "评论太快了，请稍等一分钟",
  },
  too_many_comments: {
    en: "There are many comments from you or your network here today. You can go on tomorrow.",
    zh: "你或你所在网络今天在此评论较多，请明天再继续",
  },
};
