/*
 * Holds the bilingual wording for express gift videos: a closing line for each intent, a title
 * builder and the messages around a failed attempt. The closing lines are a Record over
 * ExpressIntent, so an intent added to the enum does not compile until it has its line here.
 */
import type { Text } from "@/core/language/text";
import type { ExpressIntent } from "./expressIntents";

export const EXPRESS_INTENT_CLOSING_LINES: Record<ExpressIntent, Text> = {
  gratitude: { en: "Your thanks are ready. Send them when you like.", zh: "这份心意准备好了，等你发送。" },
  blessing: { en: "Off you go, with this wish.", zh: "冲去吧，带上这份愿望。" },
  confession: { en: "It's yours. Send it whenever you are ready.", zh: "交给你。何时按下发送都可以。" },
  apology: { en: "This is the first step.", zh: "这是头一步。" },
  memory: { en: "This memory is safe.", zh: "这份记忆安静存下了。" },
  self_encourage: { en: "For you, some day in the future.", zh: "交给未来某一天的你。" },
};

export const texts = {
  // Each language has its own fallback for a missing person: a label of "Thanks" without a person
  // gives "Thanks for you".
  titleFor: (label: Text, person: string | undefined) => ({
    en: `${label.en} for ${person ?? "you"}`,
    zh: `给${person ?? "对方"}的${label.zh}`,
  }),
  failed: { en: "That didn't work. Shall I try again?", zh: "这次没成。要不我再试一次？" },
  retry: { en: "Try again", zh: "开始重试" },
  retried: { en: "Started again", zh: "已重新启动" },
  tryingAgain: { en: "All right, I'll try again", zh: "好的，我再试一次" },
  retryFailed: { en: "Could not start again", zh: "重试失败" },
};
