/** A kind of creation task: its names, and phrasings that ask for one. */
export type TaskKind = { type: string; en: string; zh: string; request: { en: string; zh: string } };

const kind = (type: string, en: string, zh: string, thingEn: string, thingZh: string): TaskKind => ({
  type,
  en,
  zh,
  request: {
    en: `(make|create|write|design|draw|post|publish|start|do) (an? |some )?(${thingEn})( instead)?`,
    zh: `(改|先)?(制作|做|写|画|设计|发布|发|拍|开|上架)(一?[个篇张份条场部件])?(${thingZh})`,
  },
});

export const TASK_KINDS = [
  kind("video", "video", "视频", "video", "视频"),
  kind("microfilm", "micro-film", "微电影", "micro-?film|short film", "微电影|短片"),
  kind("image", "image", "图片", "image|picture|poster", "图片?|海报"),
  kind("ppt", "slide deck", "PPT", "presentation|slides|slide deck|ppt", "ppt|幻灯片|演示文稿"),
  kind("livestream", "livestream", "直播", "live ?stream", "直播"),
  kind("moments", "moment", "动态", "moment", "动态|朋友圈"),
  kind("blog", "blog", "博客", "blog( post)?", "博客|博文"),
  kind("product", "product", "商品", "product( listing)?", "商品"),
  kind("news", "news", "新闻", "news (post|story|article)", "新闻稿?"),
];
