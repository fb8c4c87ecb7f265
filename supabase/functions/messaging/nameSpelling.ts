import { pairsOf, SIMPLIFIED } from "../_shared/catalogues/simplified.ts";
import { OWN_LETTERS, PLAIN_LETTERS, withoutAccents } from "../_shared/catalogues/withoutAccents.ts";

/** Further traditional characters that stand in names, each followed by its simplified form. */
const IN_NAMES =
  "楊杨吳吴鄭郑鄧邓馮冯葉叶蘇苏蔣蒋賈贾韋韦鄒邹龔龚喬乔嚴严閻阎譚谭莊庄齊齐聶聂鄔邬閔闵鮑鲍饒饶闕阙諸诸駱骆塗涂衛卫婁娄竇窦龐庞鄺邝酈郦鞏巩鳳凤蕭萧閆闫偉伟軍军傑杰濤涛瓊琼瑩莹鵬鹏輝辉賢贤蓮莲勝胜誠诚銘铭鋒锋錦锦" +
  "鈞钧鈺钰鎮镇銳锐騰腾驊骅駿骏馳驰驥骥穎颖顥颢頌颂韻韵霽霁雋隽緯纬綺绮綾绫緣缘繡绣純纯肅肃舉举萊莱蓀荪蔭荫蘊蕴蘆芦詠咏誼谊謙谦譽誉豐丰貝贝貞贞財财贇赟軒轩輔辅輪轮邁迈釗钊鈴铃鉉铉銓铨錚铮錫锡鎧铠鏞镛鑄铸閎闳韜韬" +
  "頎颀騏骐騫骞鮮鲜鳴鸣鴻鸿鵑鹃鶯莺鶴鹤鷹鹰嬌娇嬋婵嫻娴婭娅姍姗嵐岚嶺岭彌弥彥彦徹彻愷恺憲宪揚扬暉晖暢畅曄晔棟栋榮荣樹树樺桦檸柠櫻樱淵渊潤润澤泽濱滨濟济瀟潇瀾澜灝灏燁烨燦灿爍烁獻献瑤瑶瑋玮瑪玛璉琏璣玑璽玺碩硕禎祯" +
  "禕祎築筑籌筹粵粤絢绚綸纶緒绪翹翘訪访鑑鉴鷗鸥齡龄儀仪僑侨倫伦俠侠凱凯劍剑勳勋勛勋協协堅坚壯壮奮奋奐奂嬡嫒紜纭縈萦繽缤滬沪璦瑷煒炜瑯琅鈿钿鈁钫鎔镕鏗铿靄霭頤颐頡颉馭驭駒驹驛驿鯉鲤齋斋葦苇薈荟薔蔷蘺蓠謹谨詮诠諄谆" +
  "諭谕誌志賜赐賦赋賾赜轅辕邇迩釵钗釧钏銑铣錡锜鍇锴鎂镁鏵铧鐸铎鑠铄闓闿陞升隴陇際际雛雏頓顿飆飙饗飨馴驯駟驷騁骋騅骓驍骁鳶鸢鴛鸳鵡鹉鷺鹭";
const SIMPLIFIED_IN_NAMES = new Map([...SIMPLIFIED, ...pairsOf(IN_NAMES)]);

/**
 * What is searched as names are compared, without accents and in simplified characters, and the letters that stored names
 * exchange for that. So "陈怡君" finds 陳怡君, and the other way round.
 */
export function spellingOf(searched: string) {
  const name = (withoutAccents(searched) || searched).replace(
    /\p{Script=Han}/gu,
    (sign) => SIMPLIFIED_IN_NAMES.get(sign) ?? sign,
  );
  // The others make no difference, and a hundred thousand names are exchanged at each search.
  const pairs = [...SIMPLIFIED_IN_NAMES].filter(([, simplified]) => name.includes(simplified));
  return {
    name,
    from: OWN_LETTERS + pairs.map(([traditional]) => traditional).join(""),
    to: PLAIN_LETTERS + pairs.map(([, simplified]) => simplified).join(""),
  };
}
