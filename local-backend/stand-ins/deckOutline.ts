/*
 * Builds a sample slide deck from a JSON brief without calling a language model. The topic decides
 * the language and whether there is an outline at all; the slide count decides how many samples
 * are taken, in order, from a fixed list. They are placed between an opening slide titled with the
 * topic and a closing thank-you, and then each slide gets its narrative, speaker notes and image
 * prompt. The same brief gives the same outline.
 */
import type { DeckPoint } from "../../supabase/functions/_shared/catalogues/deckLayouts/deckPoint.ts";
import type { DeckBrief } from "../../supabase/functions/studio/decks/outline.ts";

/**
 * The part of a slide that depends on the language. Its fields are spread straight into the
 * finished slide, so their names are part of the outline's format. Among the samples only the
 * comparison uses metadata, and the section intro has a title alone.
 */
interface Sample {
  title: string;
  points?: DeckPoint[];
  metadata?: Record<string, string | string[]>;
}

/** Between them they reach every kind of slide. The figures are made up. */
const SLIDES: { slide_type: string; layout_hint?: string; en: Sample; zh: Sample }[] = [
  { slide_type: "section_intro", en: { title: "Why it matters now" }, zh: { title: "为什么：正当其时" } },
  {
    slide_type: "data_chart",
    en: {
      title: "The year in figures",
      points: [
        { label: "Spring", value: "42" },
        { label: "Summer", value: "58" },
        { label: "Autumn", value: "74" },
        { label: "Winter", value: "96" },
      ],
    },
    zh: {
      title: "数据：这一年",
      points: [
        { label: "春季", value: "42" },
        { label: "夏季", value: "58" },
        { label: "秋季", value: "74" },
        { label: "冬季", value: "96" },
      ],
    },
  },
  {
    slide_type: "content",
    en: {
      title: "Four strengths",
      points: [
        { label: "Speed", text: "results in days" },
        { label: "Reach", text: "open to all" },
        { label: "Trust", text: "checked twice" },
        { label: "Cost", text: "pays its way" },
      ],
    },
    zh: {
      title: "优势：四个方面",
      points: [
        { label: "速度", text: "几天见效" },
        { label: "覆盖", text: "人人可用" },
        { label: "可信", text: "双重核对" },
        { label: "成本", text: "很快回本" },
      ],
    },
  },
  {
    slide_type: "timeline",
    en: {
      title: "The road ahead",
      points: [
        { date: "Q1", text: "Listen" },
        { date: "Q2", text: "Pilot" },
        { date: "Q3", text: "Launch" },
        { date: "Q4", text: "Grow" },
      ],
    },
    zh: {
      title: "路线：下一步",
      points: [
        { date: "一季度", text: "调研" },
        { date: "二季度", text: "试点" },
        { date: "三季度", text: "上线" },
        { date: "四季度", text: "扩展" },
      ],
    },
  },
  {
    slide_type: "comparison",
    en: {
      title: "Today and tomorrow",
      metadata: {
        left_header: "Today",
        right_header: "Tomorrow",
        left_points: ["Work by hand", "Scattered notes"],
        right_points: ["Work that flows", "One shared picture"],
      },
    },
    zh: {
      title: "对比：今天与明天",
      metadata: {
        left_header: "今天",
        right_header: "明天",
        left_points: ["手工处理", "信息分散"],
        right_points: ["流程顺畅", "全局可见"],
      },
    },
  },
  {
    slide_type: "figures",
    en: {
      title: "Picture the result",
      points: [
        { label: "Would do it again", value: "92", unit: "%" },
        { label: "Faster with a first step", value: "3", unit: "×" },
      ],
    },
    zh: {
      title: "想象：成果的样子",
      points: [
        { label: "愿意再来一次", value: "92", unit: "%" },
        { label: "迈出第一步后更快", value: "3", unit: "倍" },
      ],
    },
  },
  {
    slide_type: "content",
    layout_hint: "gallery",
    en: {
      title: "Seen in practice",
      points: [{ text: "At home" }, { text: "At work" }, { text: "On the road" }],
    },
    zh: { title: "场景：身边的应用", points: [{ text: "在家" }, { text: "在公司" }, { text: "在路上" }] },
  },
  {
    slide_type: "steps",
    en: {
      title: "Start small, and start today",
      points: [{ text: "Choose one task" }, { text: "Try it for a week" }, { text: "Tell the others" }],
    },
    zh: {
      title: "从小处着手，从今天开始",
      points: [{ text: "选一件事" }, { text: "试一个星期" }, { text: "告诉大家" }],
    },
  },
  {
    slide_type: "quotation",
    en: {
      title: "In their words",
      points: [{ label: "A made-up customer", text: "I wish we had begun a year ago." }],
    },
    zh: { title: "他们怎么说", points: [{ label: "虚构的顾客", text: "早一年开始就好了。" }] },
  },
];

/** A sample outline in the topic's language. A topic that holds "[fail]" gets none. */
export function deckOutline(question: string): object {
  // The annotation is not checked at run time: text that is not JSON throws here, and a brief of
  // another shape goes on unnoticed.
  const { topic, slide_count }: DeckBrief = JSON.parse(question);
  // The marker may stand anywhere in the topic but must be in lower case. The empty object has no
  // slides field, which lets a caller's handling of an unusable outline be tried.
  if (topic.includes("[fail]")) return {};
  // A single Han character is enough, so "AI 入门" gives Chinese, and so does a Japanese topic with
  // kanji. Everything else, kana alone included, gives English.
  const language = /\p{Script=Han}/u.test(topic) ? "zh" : "en";
  const narrative = { en: "A sample from the stand-in language model.", zh: "本地替身生成的示例内容。" }[
    language
  ];

  // Two places are kept for the opening and closing slides. With nine samples, a count of 11 shows
  // each once; a count of 14 needs 12, so indexes 9 to 11 wrap round to the first three samples. A
  // count of 2 or less leaves the body empty, and the deck still has its two outer slides.
  const body = Array.from({ length: slide_count - 2 }, (_, index) => SLIDES[index % SLIDES.length]).flatMap(
    (slide) => {
      // The remainder keeps the index in range; this check satisfies the type of an indexed
      // access, and flatMap drops the empty array.
      if (!slide) return [];
      // The computed key picks one language's sample, and naming the fields keeps the en and zh
      // objects out of the result.
      const { slide_type, layout_hint, [language]: sample } = slide;
      return { slide_type, layout_hint, ...sample };
    },
  );
  // The outer slides have a title but no slide_type.
  const slides = [{ title: topic }, ...body, { title: { en: "Thank You", zh: "谢谢" }[language] }];
  // Numbering the views keeps the image prompts distinct even where samples repeat: for the topic
  // "Tea" they run "Tea, view 1", "Tea, view 2" and so on.
  return {
    slides: slides.map((slide, index) => ({
      ...slide,
      narrative,
      speaker_notes: `${topic}: ${slide.title}`,
      image_prompt: `${topic}, view ${index + 1}`,
    })),
  };
}
