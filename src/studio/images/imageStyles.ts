export const NO_STYLE = "不指定";

/** The Chinese name is also what a project stores. */
export const IMAGE_STYLE_PRESETS = [
  { zh: "写实", en: "Realistic" },
  { zh: "油画", en: "Oil Painting" },
  { zh: "卡通", en: "Cartoon" },
  { zh: "二次元", en: "Anime" },
  { zh: "国风", en: "Chinese Ink" },
  { zh: "摄影", en: "Photography" },
  { zh: NO_STYLE, en: "Default" },
];
