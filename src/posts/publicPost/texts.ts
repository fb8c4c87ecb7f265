export const textRule = "zhAndTw";

export const texts = {
  notFound: { en: "Post not found", zh: "作品不存在或已被删除" },
  openApp: { en: "Open Zumi Chat", zh: "前往 Zumi Chat" },
  via: { en: "via", zh: "来自" },
  invitation: {
    en: "Discover more on Zumi Chat and chat with the creator directly.",
    zh: "在 Zumi Chat 上探索更多作品，与创作者直接对话。",
  },
  join: { en: "Join Zumi Chat", zh: "加入 Zumi Chat" },
};
