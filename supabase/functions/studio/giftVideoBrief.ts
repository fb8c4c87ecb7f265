import type { ExpressRequest } from "./expressRequest.ts";

/** Video services take a prompt of a few thousand characters at most. */
const LONGEST_ANSWER = 400;

const MOODS: Record<ExpressRequest["intent"], string> = {
  gratitude: "一段表达感谢的短片，午后暖光，温柔而真挚",
  blessing: "一段送上祝福的短片，色彩明亮，轻快而喜悦",
  confession: "一段告白的短片，黄昏柔光，安静而心动",
  apology: "一段道歉的短片，雨后初晴，克制而诚恳",
  self_encourage: "一段鼓励自己的短片，破晓时分，坚定而充满希望",
  memory: "一段怀念的短片，胶片质感，宁静而悠长",
};

/** Describes the gift video to whoever it is shared with, without the answers, which are private. */
export const giftVideoMood = (intent: ExpressRequest["intent"]) => MOODS[intent];

/** Describes the gift video to the service that makes it. */
export function giftVideoBrief({ intent, answers }: ExpressRequest): string {
  const [subject, scene, words] = [answers.q1, answers.q2, answers.q3].map((answer) =>
    [...answer].slice(0, LONGEST_ANSWER).join(""),
  );
  return `${MOODS[intent]}。关于：${subject}。画面：${scene}。想说的话：${words}`;
}
