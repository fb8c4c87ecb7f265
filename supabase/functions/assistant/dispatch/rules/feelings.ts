import { rule } from "../rule.ts";

/** Each label is the word that starts its guided conversation in the client. */
const options = [
  { id: "gratitude", icon: "🙏", label_cn: "感谢", desc_cn: "谢谢一直在的人" },
  { id: "blessing", icon: "🎉", label_cn: "祝福", desc_cn: "为重要的日子" },
  { id: "confession", icon: "💗", label_cn: "告白", desc_cn: "说出心里的喜欢" },
  { id: "apology", icon: "🕊️", label_cn: "道歉", desc_cn: "认真说声对不起" },
  { id: "self_encourage", icon: "💪", label_cn: "鼓励自己", desc_cn: "给自己一点力量" },
  { id: "memory", icon: "🕯️", label_cn: "回忆", desc_cn: "留住想念的人" },
];

const FEELING_EN = "(feelings?|emotions?|gratitude|thanks|love|appreciation)";
const FEELING_ZH = "(心意|情感|感情|心情|感受|感谢|感激|祝福|爱意|歉意|思念)";

export const feelingRules = [
  rule(
    [
      `express( (my |a |some )?${FEELING_EN}| something| myself| how i feel)?( (to|for) [\\w ]{1,30})?`,
      "(say (thanks|thank you|sorry)|apologi[sz]e|send a blessing) to (my \\w+|someone)|thank my \\w+",
      `([向对给跟].{1,8})?表达(我的|一份)?${FEELING_ZH}?`,
      "[向对给跟][^,]{1,8}(表白|告白|道歉|道谢|送祝福|说声?(谢谢|对不起))|表白|告白|送祝福",
      "感谢(我的)?(妈妈|爸爸|父母|老师|朋友|家人)",
    ],
    (_, { answersOptions }) =>
      answersOptions
        ? null
        : {
            intent: "express.feeling.request",
            result_type: "intent_options",
            result: { name_cn: "表达心意", title: "你想表达什么？", options },
          },
  ),
];
