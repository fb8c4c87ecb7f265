import { cue, wishFor } from "../cue.ts";
import type { Description } from "../description.ts";
import { SOMEONE } from "../vocabulary.ts";

/** Each label is the word that starts its guided conversation in the client. */
const options = [
  { id: "gratitude", icon: "🙏", label_cn: "感谢", desc_cn: "谢谢一直在的人" },
  { id: "blessing", icon: "🎉", label_cn: "祝福", desc_cn: "为重要的日子" },
  { id: "confession", icon: "💗", label_cn: "告白", desc_cn: "说出心里的喜欢" },
  { id: "apology", icon: "🕊️", label_cn: "道歉", desc_cn: "认真说声对不起" },
  { id: "self_encourage", icon: "💪", label_cn: "鼓励自己", desc_cn: "给自己一点力量" },
  { id: "memory", icon: "🕯️", label_cn: "回忆", desc_cn: "留住想念的人" },
];

const FEELING =
  "feelings?|emotions?|gratitude|thanks|love|appreciation|how i feel|myself|something|" +
  "心意|情感|感情|心情|感受|感谢|感激|谢意|祝福|爱意|歉意|思念";
const GESTURE =
  "say (thanks|thank you|sorry|i love you)|apologi[sz]e|thank(?! you)|confess( my (love|feelings))?|" +
  "send (a blessing|my love|(best |birthday )?wishes)|说一?[声句]?(谢谢|对不起|抱歉|我爱[你他她])|道个?[歉谢]|" +
  "[表告]个?白|送上?个?(生日)?祝福|感谢|(?<=想)谢谢";
const DECLARATION =
  "(how much )?i (love|like|miss|appreciate) (him|her|them)|i am sorry|how (i feel|much \\w+ means? to me)|我[很好]?[爱想][他她]";
const WHY = "for .+|in an? \\w+ way";

export const feelings: Description = {
  name: "express.feeling.request",
  about: "be helped to thank someone, apologise, confess love or send a blessing",
  examples: ["I want to express my feelings", "我想对妈妈表达心意"],
  cues: [
    cue([FEELING, "express|表达"], { may: [SOMEONE, "一份"] }),
    cue(["express|表达|表白|告白|送祝福"]),
    cue([GESTURE, SOMEONE], { may: [WHY] }),
    wishFor([GESTURE, SOMEONE], WHY),
    cue([
      "happy (birthday|anniversary|new year)|(生日|新年|节日)快乐",
      "help( me)? wish|to wish|(帮我|想)祝",
      SOMEONE,
    ]),
    cue([DECLARATION, "tell|告诉", SOMEONE], { may: ["that"] }),
  ],
  answer: (_, { answersOptions }) =>
    answersOptions
      ? null
      : {
          intent: "express.feeling.request",
          result_type: "intent_options",
          result: { name_cn: "表达心意", title: "你想表达什么？", options },
        },
};
