export const texts = {
  ready: (title: string) => ({
    en: `🎬 Your microfilm "${title}" is ready.`,
    zh: `🎬 你的微电影「${title}」做好啦。`,
  }),
  failed: { en: "⚠️ Your microfilm could not be made.", zh: "⚠️ 微电影没有做成。" },
};
