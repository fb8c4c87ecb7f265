/** A kind of creation task: its names, and the words for the thing that it makes. */
export type TaskKind = { type: string; en: string; zh: string; thing: { en: string; zh: string } };

/**
 * The words for the thing are regular expression source with alternatives at the top level, so a
 * caller that builds them into a larger pattern has to put them in a group.
 */
const kind = (type: string, en: string, zh: string, thingEn: string, thingZh: string): TaskKind => ({
  type,
  en,
  zh,
  thing: { en: thingEn, zh: thingZh },
});

export const VIDEO = kind(
  "video",
  "video",
  "视频",
  "videos?(?! (call|chat|conference|meeting)s?\\b)|clip|vlog|animation|reel|trailer",
  "[短小]?视频(?!通话|电话|会议|聊天)|宣传片|动画|vlog",
);
export const LIVESTREAM = kind(
  "livestream",
  "livestream",
  "直播",
  "live ?(stream(ing)?|broadcast|room|show|session)|stream|broadcast",
  "直播间?",
);

/**
 * A bare 电影 counts only at the end or before 吧, 吗, 给 or 讲, so that 电影票, a cinema ticket, is no
 * film to be made.
 */
export const MICROFILM = kind(
  "microfilm",
  "micro-film",
  "微电影",
  "(micro|mini|short)[- ]?(film|movie)|film|movie",
  "微电?影|短片|短剧|小电影|电影(?=$|吧|吗|给|讲)",
);
/**
 * The lookbehinds keep out 地图 (map) and 试图 (attempt), and 画 where it is the verb "draw", at the
 * very start or after 想.
 */
export const IMAGE = kind(
  "image",
  "image",
  "图片",
  "images?|pictures?|pic|poster|illustration|drawing|painting|portrait|artwork|sticker|logo|banner|wallpaper|flyer|graphic|photo|product photos|(book|album) cover|(birthday|greeting|christmas) card",
  "图片|(产品|商品)照片?|海报|插[画图]|壁纸|封面|配图|贺卡|宣传单|表情包|logo|(?<![地意企试])图|(?<![动画漫])画(?<!^画|想画)",
);
export const SLIDE_DECK = kind(
  "ppt",
  "slide deck",
  "PPT",
  "presentation|(slide|pitch) ?(deck|show)|slides|deck(?! of cards)|ppt|powerpoint",
  "ppt|幻灯片|简报|演示文?稿|课件|提案|路演|(复盘|总结)演讲",
);

export const TASK_KINDS = [
  MICROFILM,
  VIDEO,
  IMAGE,
  SLIDE_DECK,
  LIVESTREAM,
  kind("moments", "moment", "动态", "moment", "动态|朋友圈"),
  kind("blog", "blog", "博客", "blog( post)?", "博客|博文"),
  kind("product", "product", "商品", "product( listing)?", "商品"),
  kind("news", "news", "新闻", "news (post|story|article)", "新闻稿?"),
];
