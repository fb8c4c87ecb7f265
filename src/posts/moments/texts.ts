export const textRule = "translated";

export const texts = {
  hintBefore: { en: "Sample posts — tap the", zh: "示例动态 — 点击底部" },
  hintAfter: { en: "at the bottom to publish your own", zh: "发布你自己的" },
  picture: { en: "Picture", zh: "图片" },
  original: { en: "Original", zh: "原文" },
  translation: { en: "Translation", zh: "译文" },
  commentOnSample: { en: "Demo post — publish your own to comment", zh: "示例动态 · 发布你自己的才能评论" },
  shareSample: { en: "Demo post — publish your own to share", zh: "示例动态 · 发布你自己的即可分享" },
  shareTitle: { en: "Check this out on Zumi Chat", zh: "来 Zumi Chat 看看" },
};
