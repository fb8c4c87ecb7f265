export const DEMO_TRANSLATION_LANGUAGES = [
  { code: "zh", label: "中文", flag: "🇨🇳" },
  { code: "en", label: "English", flag: "🇺🇸" },
  { code: "ja", label: "日本語", flag: "🇯🇵" },
  { code: "ko", label: "한국어", flag: "🇰🇷" },
  { code: "es", label: "Español", flag: "🇪🇸" },
  { code: "fr", label: "Français", flag: "🇫🇷" },
  { code: "ar", label: "العربية", flag: "🇸🇦" },
  { code: "ru", label: "Русский", flag: "🇷🇺" },
] as const;

export type DemoLanguage = (typeof DEMO_TRANSLATION_LANGUAGES)[number];

export const DEMO_AUDIENCE = "1,247";

/** The speaker talks Chinese. */
export const DEMO_TRANSCRIPT_LINES = [
  {
    zh: "大家好，欢迎来到今天的直播",
    en: "Hello everyone, welcome to today's live stream",
    ja: "皆さん、こんにちは。本日のライブ配信へようこそ",
    ko: "여러분 안녕하세요, 오늘 라이브 방송에 오신 것을 환영합니다",
    es: "Hola a todos, bienvenidos a la transmisión de hoy",
    fr: "Bonjour à tous, bienvenue dans le direct d'aujourd'hui",
    ar: "مرحبًا بالجميع، أهلًا بكم في بث اليوم",
    ru: "Всем привет, добро пожаловать на сегодняшний эфир",
  },
  {
    zh: "今天我们要讨论AI翻译技术",
    en: "Today we will discuss AI translation technology",
    ja: "今日はAI翻訳技術についてお話しします",
    ko: "오늘은 AI 번역 기술에 대해 이야기하겠습니다",
    es: "Hoy hablaremos de la tecnología de traducción con IA",
    fr: "Aujourd'hui, nous allons parler de la traduction par IA",
    ar: "سنناقش اليوم تقنية الترجمة بالذكاء الاصطناعي",
    ru: "Сегодня мы обсудим технологию ИИ-перевода",
  },
  {
    zh: "这项技术将改变全球沟通方式",
    en: "This technology will change global communication",
    ja: "この技術は世界のコミュニケーションを変えるでしょう",
    ko: "이 기술은 전 세계의 소통 방식을 바꿀 것입니다",
    es: "Esta tecnología cambiará la comunicación mundial",
    fr: "Cette technologie va transformer la communication mondiale",
    ar: "ستغيّر هذه التقنية التواصل حول العالم",
    ru: "Эта технология изменит общение во всём мире",
  },
  {
    zh: "每个人都可以用自己的语言收听",
    en: "Everyone can listen in their own language",
    ja: "誰もが自分の言語で聞くことができます",
    ko: "누구나 자신의 언어로 들을 수 있습니다",
    es: "Todos pueden escuchar en su propio idioma",
    fr: "Chacun peut écouter dans sa propre langue",
    ar: "يمكن للجميع الاستماع بلغتهم",
    ru: "Каждый может слушать на своём языке",
  },
] as const satisfies Record<DemoLanguage["code"], string>[];

const [welcome, topic, outlook] = DEMO_TRANSCRIPT_LINES;

export const DEMO_SUBTITLE_LINES = [
  { time: "00:12", line: welcome },
  { time: "00:18", line: topic },
  { time: "00:25", line: outlook },
];
