import type { ExpressRequest } from "./expressRequest.ts";
import type { Text } from "./inLanguageOf.ts";

/** Video services take a prompt of a few thousand characters at most. */
const LONGEST_ANSWER = 400;

/** Describes the gift video to whoever it is shared with, without the answers, which are private. */
export const GIFT_VIDEO_MOODS: Record<ExpressRequest["intent"], Text> = {
  gratitude: {
    en: "A short film of thanks, warm and sincere, in afternoon light",
    zh: "一段表达感谢的短片，午后暖光，温柔而真挚",
  },
  blessing: {
    en: "A short film with good wishes, bright, light and joyful",
    zh: "一段送上祝福的短片，色彩明亮，轻快而喜悦",
  },
  confession: {
    en: "A short film about love, quiet and tender, in the soft light of dusk",
    zh: "一段告白的短片，黄昏柔光，安静而心动",
  },
  apology: {
    en: "A short film that says sorry, calm and honest, as the sky clears after rain",
    zh: "一段道歉的短片，雨后初晴，克制而诚恳",
  },
  self_encourage: {
    en: "A short film to take heart from, firm and hopeful, at daybreak",
    zh: "一段鼓励自己的短片，破晓时分，坚定而充满希望",
  },
  memory: {
    en: "A short film in memory, still and lasting, with the grain of old film",
    zh: "一段怀念的短片，胶片质感，宁静而悠长",
  },
};

/** Describes the gift video to the service that makes it. */
export function giftVideoBrief({ intent, answers }: ExpressRequest): string {
  const [subject, scene, words] = [answers.q1, answers.q2, answers.q3].map((answer) =>
    [...answer].slice(0, LONGEST_ANSWER).join(""),
  );
  return `${GIFT_VIDEO_MOODS[intent].zh}。关于：${subject}。画面：${scene}。想说的话：${words}`;
}
