import type { DeckBrief } from "../../supabase/functions/studio/decks/outline.ts";

type Sample = [title: string, ...points: string[]];

/** Between them they reach every kind of layout. The figures are made up. */
const SLIDES: { slide_type: string; layout_hint: string; en: Sample; zh: Sample }[] = [
  {
    slide_type: "section_intro",
    layout_hint: "text-image-right",
    en: [
      "Why it matters now",
      "35% more interest than last year",
      "Costs keep falling",
      "The tools are ready",
    ],
    zh: ["为什么：正当其时", "35% 关注度同比增长", "成本持续下降", "工具已经成熟"],
  },
  {
    slide_type: "data_chart",
    layout_hint: "data-chart",
    en: ["The year in figures", "Spring: 42", "Summer: 58", "Autumn: 74", "Winter: 96"],
    zh: ["数据：这一年", "春季: 42", "夏季: 58", "秋季: 74", "冬季: 96"],
  },
  {
    slide_type: "content",
    layout_hint: "text-image-right",
    en: [
      "Four strengths",
      "Speed: results in days",
      "Reach: open to all",
      "Trust: checked twice",
      "Cost: pays its way",
    ],
    zh: ["优势：四个方面", "速度：几天见效", "覆盖：人人可用", "可信：双重核对", "成本：很快回本"],
  },
  {
    slide_type: "timeline",
    layout_hint: "timeline",
    en: ["The road ahead", "Q1: Listen", "Q2: Pilot", "Q3: Launch", "Q4: Grow"],
    zh: ["路线：下一步", "一季度：调研", "二季度：试点", "三季度：上线", "四季度：扩展"],
  },
  {
    slide_type: "comparison",
    layout_hint: "comparison-2col",
    en: ["Today and tomorrow", "Work by hand", "Scattered notes", "Work that flows", "One shared picture"],
    zh: ["对比：今天与明天", "手工处理", "信息分散", "流程顺畅", "全局可见"],
  },
  {
    slide_type: "content",
    layout_hint: "full-image",
    en: ["Picture the result", "92% would do it again"],
    zh: ["想象：成果的样子", "92% 的人愿意再来一次"],
  },
  {
    slide_type: "content",
    layout_hint: "gallery",
    en: ["Seen in practice", "At home", "At work", "On the road"],
    zh: ["场景：身边的应用", "在家", "在公司", "在路上"],
  },
  {
    slide_type: "content",
    layout_hint: "text-image-right",
    en: ["Start small, and start today", "3x faster with a first step"],
    zh: ["从小处着手，从今天开始", "3倍 速度来自第一步"],
  },
];

/** A sample outline in the topic's language. A topic that holds "[fail]" gets none. */
export function deckOutline(question: string): object {
  const { topic, slide_count }: DeckBrief = JSON.parse(question);
  if (topic.includes("[fail]")) return {};
  const language = /\p{Script=Han}/u.test(topic) ? "zh" : "en";
  const narrative = { en: "A sample from the stand-in language model.", zh: "本地替身生成的示例内容。" }[
    language
  ];

  const body = Array.from({ length: slide_count - 2 }, (_, index) => SLIDES[index % SLIDES.length]).flatMap(
    (slide) => {
      if (!slide) return [];
      const [title, ...bullet_points] = slide[language];
      return { slide_type: slide.slide_type, layout_hint: slide.layout_hint, title, bullet_points };
    },
  );
  const slides = [{ title: topic }, ...body, { title: { en: "Thank You", zh: "谢谢" }[language] }];
  return {
    slides: slides.map((slide, index) => ({
      ...slide,
      narrative,
      speaker_notes: `${topic}: ${slide.title}`,
      image_prompt: `${topic}, view ${index + 1}`,
    })),
  };
}
