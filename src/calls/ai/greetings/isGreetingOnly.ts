const PHRASES = new Set(
  [
    "hi hii hello helo hey heyy yo hola howdy sup wassup whatsup greetings hihi hellohello",
    "goodmorning goodafternoon goodevening goodnight morning evening afternoon",
    "canyouhearme doyouhearme areyouthere youthere anyonethere testtest checkcheck",
    "你好 您好 嗨 哈喽 哈啰 哈罗 喂 嘿 嗨嗨 你好你好 嘿嘿 哈咯",
    "在吗 在不在 在么 在嘛 听得到吗 能听到吗 能听见吗 听到了吗 你在吗 你在么",
    "早上好 中午好 下午好 晚上好 早安 午安 晚安 早",
  ].flatMap((line) => line.split(" ")),
);

const PARTICLES = /一下下|一下|[啦呀哦噢哈喔嘛呢哟唷吖]/g;
/** Removed in this order: "you" must go before "u" does. */
const FILLERS = "there myai ai buddy friend dear everyone everybody guys you u man bro sis".split(" ");

/** Whether the user only said hello or tested the line, which needs no language model to answer. */
export function isGreetingOnly(utterance: string): boolean {
  const bare = utterance.toLowerCase().replace(/[\p{Extended_Pictographic}\p{P}\p{S}\s]|\uFE0F/gu, "");
  if (bare.length > 18) return false;
  if (PHRASES.has(bare)) return true;

  const shortened = bare.replace(/([a-z])\1{2,}/g, "$1$1").replace(PARTICLES, "");
  return PHRASES.has(FILLERS.reduce((rest, filler) => rest.replaceAll(filler, ""), shortened));
}
