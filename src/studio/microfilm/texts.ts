/**
 * Wording for making a microfilm, each entry in English and Chinese. The keys of aspects are the
 * same strings as FILM_RATIOS, so a ratio leads straight to its label, and a new ratio needs an
 * entry here too.
 */
export const texts = {
  heading: { en: "Make Microfilm", zh: "拍微电影" },
  untitled: { en: "Microfilm", zh: "微电影" },
  story: { en: "Story", zh: "故事" },
  placeholder: {
    en: 'One sentence or a draft — e.g. "An old man feeds pigeons in a park and meets a lost puppy"',
    zh: "一句话也行，一段大纲也行——比如「一个老人在公园喂鸽子，遇见一只走失的小狗」",
  },
  duration: { en: "Duration", zh: "时长" },
  aspect: { en: "Aspect", zh: "画面比例" },
  aspects: {
    "9:16": { en: "Vertical", zh: "竖屏 (TikTok)" },
    "16:9": { en: "Landscape", zh: "横屏 (YouTube)" },
    "1:1": { en: "Square", zh: "方形 (IG)" },
  },

  planning: { en: "Planning…", zh: "规划中…" },
  writing: { en: "Generating script & shots…", zh: "正在生成剧本和分镜…" },
  // A function, as the counts are known only when it is shown: (3, 8) gives "Generating 3/8".
  shooting: (done: number, total: number) => ({
    en: `Generating ${done}/${total}`,
    zh: `生成分镜 ${done}/${total}`,
  }),
  goesOn: { en: "The film then goes on by itself.", zh: "（影片届时会自动继续）" },
  assembling: { en: "Assembling…", zh: "正在合成…" },
  shots: { en: "Shots", zh: "分镜" },
  shotGenerating: { en: "Generating", zh: "生成中" },
  shotWaiting: { en: "Waiting", zh: "等待中" },
  download: { en: "Download", zh: "下载" },
  editAndRetry: { en: "Edit & retry", zh: "重新编辑" },
};
