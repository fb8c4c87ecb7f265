/**
 * Holds the chat lines for a film's end in English and Chinese, naming lost shots only when there
 * are any.
 */
export const texts = {
  ready: (title: string, { all, lost }: { all: number; lost: number }) => ({
    en: `🎬 Your microfilm "${title}" is ready.${lost ? ` It lacks ${lost} of its ${all} shots, which could not be made.` : ""}`,
    zh: `🎬 你的微电影「${title}」做好啦。${lost ? `${all} 个镜头中有 ${lost} 个没有拍成，片中没有它们。` : ""}`,
  }),
  failed: { en: "⚠️ Your microfilm could not be made.", zh: "⚠️ 微电影没有做成。" },
};
