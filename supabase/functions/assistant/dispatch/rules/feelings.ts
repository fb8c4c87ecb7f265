/*
 * Recognises that somebody wants to thank, apologise, confess love or send a blessing, and answers
 * with a menu of six occasions to choose from. Three cues lead there: a feeling with a verb of
 * expressing, a gesture that speaks for itself, or a declaration with a word of telling. The menu
 * is built once, when the module loads, and is the same for everyone.
 */
import { EXPRESS_INTENT_LABELS } from "../../../_shared/catalogues/expressLabels.ts";
import { surely } from "../cue.ts";
import type { Description } from "../description.ts";
import { anyOf } from "../words.ts";

const options = (
  [
    { id: "gratitude", icon: "🙏", desc_cn: "谢谢一直在的人", desc_en: "For someone who was there" },
    { id: "blessing", icon: "🎉", desc_cn: "为重要的日子", desc_en: "For a special day" },
    { id: "confession", icon: "💗", desc_cn: "说出心里的喜欢", desc_en: "Say what you feel" },
    { id: "apology", icon: "🕊️", desc_cn: "认真说声对不起", desc_en: "Say sorry, and mean it" },
    { id: "self_encourage", icon: "💪", desc_cn: "给自己一点力量", desc_en: "Some strength for yourself" },
    { id: "memory", icon: "🕯️", desc_cn: "留住想念的人", desc_en: "Keep someone you miss" },
  ] as const
).map((option) => {
  // Labels come from the shared catalogue by id, so an id added above needs an entry there too.
  // "as const" keeps the ids literal for this lookup.
  const { en, zh } = EXPRESS_INTENT_LABELS[option.id];
  return { ...option, label_cn: zh, label_en: en };
});

/**
 * Words as vague as "something" and "myself" are bearable here because the cue also requires a
 * verb such as "express" or "表达".
 */
const FEELING = anyOf(
  "feelings?|emotions?|blessings?|gratitude|thanks|love|appreciation",
  "how (i feel|grateful|thankful|sorry|much)|myself|something",
  "心意|情感|感情|心情|感受|感谢|感激|感恩|谢意|祝福|爱意|歉意|思念|心里话",
);
/**
 * Thanks aimed at the assistant should not open the menu: "thank you", "thank god" and "感谢你" are
 * excluded, and a bare "谢谢" counts only after 想, 我, 好 or 地.
 */
const GESTURE = anyOf(
  "(say(ing)?|send) (a (\\w+ )?)?(thanks|thank[- ]you|sorry|goodbye|i am sorry|i love you)|apologi[sz](e|ing)",
  "(an|my) apology|thank(?! (you|god|goodness))|confess|make (it )?up (to|with)",
  "(send|give|pass on) .*(blessings?|my love|wishes)|congratulate|wish .+ (happy|well|luck|all the best)",
  "说一?[声句]?(谢谢|感谢|对不起|抱歉|我爱[你他她])|道一?[个声]?[歉谢]|赔个?(不是|礼)|认个?错|[表告]个?白",
  "[送发].{0,8}祝福|祝.{1,8}(快乐|健康|顺利|幸福)",
  "感谢(?![你您信])|(?<=[想我好地])谢谢",
);
const DECLARATION = anyOf(
  "i (really |still )?(love|like|miss|appreciate) (him|her|them)|i have (liked|loved)|crush|i am (sorry|in love)",
  "how (i feel|grateful|much (i|\\w+ means?))|fallen for|feelings for",
  "我.{0,2}(爱|想|喜欢)[他她]|我的心意",
);
/** A text to send is the language model's work. */
const WRITING = "less|e-?mail|letter|[一封]信|邮件";

export const feelings: Description = {
  name: "express.feeling.request",
  about: "be helped to thank someone, apologise, confess love or send a blessing",
  examples: ["I want to express my feelings", "我想对妈妈表达心意"],
  cues: [
    surely([FEELING, "express|convey|表[达明]|传达|说出来|说给"]),
    surely([GESTURE], { unless: WRITING }),
    surely([
      DECLARATION,
      "tell(ing)?|(let|want) \\w+( \\w+)? (to )?know|show|告诉|让.{1,4}知道|[跟对和].{1,4}说",
    ]),
  ],
  // An utterance that already answers options gets null, so a choice from a menu does not bring up
  // this menu again.
  answer: (_, { answersOptions }) =>
    answersOptions
      ? null
      : {
          intent: "express.feeling.request",
          result_type: "intent_options",
          result: {
            name_cn: "表达心意",
            title: "你想表达什么？",
            title_en: "What do you want to express?",
            options,
          },
        },
};
