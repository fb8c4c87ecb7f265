export const texts = {
  micUnsupported: {
    en: "Microphone is supported only in Safari or Chrome — please open this page there.",
    zh: "话筒功能请用 Safari 或 Chrome 打开本页面",
  },
  greeting: (name: string) => ({ en: `${name || "Hi"}, `, zh: `${name || "你好"},` }),
  uploadOpening: {
    en: "Pick a file and I'll handle it, or just tell me what you want 📎",
    zh: "选择文件后我会帮你处理,你也可以直接告诉我想做什么 📎",
  },
};

export const CREATE_FLOW_TITLES = {
  moments: { en: "My AI · Moments", zh: "我的AI · 时光" },
  video: { en: "My AI · Video", zh: "我的AI · 视频" },
  live: { en: "My AI · Live", zh: "我的AI · 直播" },
  blog: { en: "My AI · Blog", zh: "我的AI · 博客" },
  product: { en: "My AI · Product", zh: "我的AI · 新品" },
  news: { en: "My AI · News", zh: "我的AI · 新闻" },
};

export const CREATE_FLOW_OPENINGS = {
  moments: {
    en: "What moment do you want to share? Send a photo or a few words and I'll polish it ✨",
    zh: "想分享什么时光?给我几张照片或一段话,我帮你润色 ✨",
  },
  video: {
    en: "What video do you want to post? Upload clips or tell me the topic 🎬",
    zh: "想发什么视频?上传素材或告诉我主题,我帮你剪 🎬",
  },
  live: {
    en: "Ready to go live? Tell me the topic and duration, I'll help you warm up 📺",
    zh: "准备开直播吗?告诉我主题和时长,我帮你预热 📺",
  },
  blog: {
    en: "What blog post are you writing? Drop a draft and I'll help you refine it ✏️",
    zh: "想写什么博客?先发个草稿,我帮你修改 ✏️",
  },
  product: {
    en: "New product? Send the details and I'll write the highlights 🛍",
    zh: "上新了?发产品信息给我,我帮你写卖点 🛍",
  },
  news: {
    en: "What's the news? Write a draft and I'll help you refine it 📰",
    zh: "想发什么新闻?您先写个草稿,我帮你修改 📰",
  },
};
