/*
 * Holds what My AI says in the gift flow, each line as an English and Chinese pair that callers
 * hand to reply whole. The intent picks the questions and the follow-up, while the lines for
 * calling off, starting and repeating are the same for all intents. A flow opens with q1, and
 * takeAnswer then walks through q2 and q3, stores each answer under the key of its question, and
 * closes with the transition.
 */
import type { Text } from "@/core/language/text";
import type { ExpressIntent } from "@/publishing/express/expressIntents";

/**
 * Each intent needs all four lines, or the Record type does not compile. q2 can be sent twice, as
 * a corrected q1 brings it back. Its answer can fall under the follow-up limit even when it echoes
 * the hint: "一顿饭" has 3 characters, fewer than 5, and brings one follow-up.
 */
export const EXPRESS_FLOW_SCRIPTS: Record<ExpressIntent, Record<"q1" | "q2" | "q3" | "transition", Text>> = {
  gratitude: {
    q1: {
      en: "Who in your life are these thanks for?\n— Mum, Dad, a teacher, or a friend who was there in hard times",
      zh: "这份感谢，想送给你生命里的哪个人？\n—— 妈妈、爸爸、一位老师，或是陪你走过难关的朋友",
    },
    q2: {
      en: "Of all that they have done for you, what do you remember most?\n— It need not be big: an afternoon, a phone call, a meal",
      zh: "TA 为你做过的事里，你记得最深的是哪一件？\n—— 不必是大事：一个下午、一通电话、一顿饭都可以",
    },
    q3: {
      en: "If you put these thanks into one sentence, what would you say?",
      zh: "如果把这份感谢说成一句话，你会怎么说？",
    },
    transition: {
      en: "Thank you for telling me. I'll turn this into a video for them.",
      zh: "谢谢你告诉我这些。我会把这份心意做成一段视频，由你送到 TA 身边。",
    },
  },
  blessing: {
    q1: {
      en: "Who are these wishes for, and for what day?\n— A birthday, a wedding, or a newborn baby",
      zh: "这份祝福想送给谁，是为了什么日子？\n—— 比如生日、婚礼，或是宝宝出生",
    },
    q2: {
      en: "What are they like, in your eyes?\n— Three words, a memory or a feeling will do",
      zh: "在你眼里，TA 是个怎样的人？\n—— 三个词、一段回忆，或是一种感觉都可以",
    },
    q3: {
      en: "What do you wish for them most, in the days to come? Tell me in one sentence.",
      zh: "往后的日子里，你最希望 TA 怎么样？用一句话告诉我。",
    },
    transition: {
      en: "What a beautiful wish. Give me 30 seconds to make it.",
      zh: "真是个美好的愿望。给我 30 秒，我来把它做出来。",
    },
  },
  confession: {
    q1: {
      en: "Who do you want to say this to?\n— A secret crush, the love of many years, your family, or a friend",
      zh: "这些话，你想对谁说？\n—— 悄悄喜欢的人、相伴多年的爱人、家人，或是朋友",
    },
    q2: {
      en: "What makes you want to say it?\n— One moment, or a feeling that was always there",
      zh: "是什么让你想把它说出口？\n—— 可以是某个瞬间，也可以是一直都在的感觉",
    },
    q3: {
      en: "If they stood before you right now, what would you most want to say?",
      zh: "如果 TA 此刻就站在你面前，你最想说的一句话是什么？",
    },
    transition: {
      en: "Saying it is brave. I'll make it a video, and you decide whether to send it.",
      zh: "说出口本身就很勇敢。我来把它做成视频，发不发由你决定。",
    },
  },
  apology: {
    q1: {
      en: "Who do you want to say sorry to?\n— Your parents, your partner, a friend, or someone you have hurt",
      zh: "这声对不起，你想对谁说？\n—— 父母、伴侣、朋友，或是被你伤到的人",
    },
    q2: {
      en: "Looking back, what can't you let go of?\n— The words you said, or the look on their face",
      zh: "回头想想，最让你放不下的是什么？\n—— 是当时说出口的话，还是 TA 之后的神情",
    },
    q3: {
      en: "If you could turn back time, what would you most want them to know?",
      zh: "如果时间可以倒流，你最想让 TA 知道的一件事是什么？",
    },
    transition: {
      en: "Thank you for facing it. I'll make it a video, and you decide when it is opened.",
      zh: "谢谢你愿意面对它。我来把它做成视频，什么时候打开由你决定。",
    },
  },
  self_encourage: {
    q1: {
      en: "What are you facing right now?\n— A hard time, an obstacle, or a decision",
      zh: "你现在正在面对什么？\n—— 一段难熬的日子、一道坎，或是一个决定",
    },
    q2: {
      en: "Have you been through something like it before? How did you get past it?",
      zh: "以前遇到过类似的事吗？那时你是怎么走过来的？",
    },
    q3: {
      en: "What would you, a year from now, say to yourself today?",
      zh: "一年后的你，会对今天的你说些什么？",
    },
    transition: {
      en: "You have come further than you think. I'll make this a video for you to keep.",
      zh: "你已经比自己以为的走得更远了。我会把这份信念做成视频，留给未来的你。",
    },
  },
  memory: {
    q1: {
      en: "Who are you thinking of?\n— Someone who is gone, a friend from long ago, or a precious time",
      zh: "此刻你想起了谁？\n—— 已经离开的人、多年未见的朋友，或是一段珍贵的时光",
    },
    q2: {
      en: "Which picture of them do you most want to keep?\n— A look, a word, or a scene",
      zh: "关于 TA，你最想留住的是哪个画面？\n—— 一个眼神、一句话，或是一个场景",
    },
    q3: {
      en: "If they could still hear you, what would you want them to know?",
      zh: "如果 TA 还能听见，你最想让 TA 知道什么？",
    },
    transition: {
      en: "I'll take good care of this memory. Give me 30 seconds.",
      zh: "这份记忆，我会用心收好。请等我 30 秒。",
    },
  },
};

/**
 * Open enough to follow the second question of the three intents that share it, whether that asked
 * for a deed, a character or a picture.
 */
const TELL_ME_MORE = {
  en: "Could you tell me a little more? What happened then, for example…",
  zh: "能再说一点吗？比如那时候发生了什么…",
};

/**
 * Sent at most once in a flow, after a q2 answer that is too short. The step stays at 2, so the
 * next text goes through the same checks: it may still call the flow off or correct the person,
 * and otherwise becomes the answer to q2.
 */
export const EXPRESS_FOLLOWUP_PROMPTS: Record<ExpressIntent, Text> = {
  gratitude: TELL_ME_MORE,
  blessing: TELL_ME_MORE,
  memory: TELL_ME_MORE,
  confession: {
    en: "Could you give me some details, so that I understand you better?",
    zh: "能告诉我一些细节吗？让我更懂你的心意…",
  },
  apology: {
    en: "Would you like to say a little more? I'll help you put it well…",
    zh: "想再多说一些吗？我会帮你好好表达…",
  },
  self_encourage: {
    en: "Could you tell me a little more? What makes you need courage?",
    zh: "能多告诉我一点吗？什么事让你觉得需要鼓励？",
  },
};

/**
 * Has to fit all three questions, since a flow can be called off at each of them. Its state then
 * ends as cancelled, and regenerateGiftVideo passes over it.
 */
export const CALLED_OFF = {
  en: "All right, let's leave it. Tell me whenever you feel like it.",
  zh: "好的，先不说了。什么时候想说，再告诉我。",
};
/**
 * Follows the transition line directly, so the two have to read well one after the other. This
 * second message is the one whose id goes with the queued video.
 */
export const STARTING_WORK = {
  en: "I'm on it. Go ahead with your day, and I'll call you when it's ready.",
  zh: "好的我开工了，你先去忙。做好了我叫你～",
};
/**
 * Asks nothing, as the answers come from the earlier flow's row. A repeat writes no flow row of
 * its own, so the next repeat looks for that same row again.
 */
export const STARTING_AGAIN = { en: "All right, once more.", zh: "好，再来一遍。" };
