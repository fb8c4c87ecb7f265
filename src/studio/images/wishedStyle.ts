import { toSimplified } from "../../../supabase/functions/_shared/catalogues/simplified";
import { NO_STYLE } from "./imageStyles";

/** A style that a wish names. Any that has no preset leaves the picture to the user's own words. */
const NAMED: [string, RegExp][] = [
  ["油画", /油画|oil[- ]paint/i],
  ["国风", /国风|中国风|水墨|国画|工笔|ink[- ](wash|paint)|chinese ink/i],
  ["二次元", /二次元|动漫|日漫|\banime\b|\bmanga\b/i],
  ["卡通", /卡通|\bcartoon/i],
  ["摄影", /摄影|照片|实拍|\bphoto(graph|s\b|\b(?! ?realis))/i],
  ["写实", /写实|逼真|realistic/i],
  [
    NO_STYLE,
    /风格|水彩|素描|插画|剪纸|像素|版画|简笔画|图标|\b(style|water-?colou?r|sketch|illustration|pixel art|line art|logo|icon|3d)\b/i,
  ],
];

export function wishedStyle(topic: string) {
  const said = toSimplified(topic);
  return NAMED.find(([, words]) => words.test(said))?.[0];
}
