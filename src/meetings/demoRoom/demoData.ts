/**
 * Supplies the fixed people, notes and chat lines that fill the demo room. Participants list just
 * what differs from a set of usual values, which are merged in below, so the components can read
 * every field without checking for gaps.
 */
const USUAL = { isMe: false, isSpeaking: false, micOn: true, camOn: true, subtitle: "" };

/**
 * An entry's own fields are spread last and win over the usual ones: Minji has the microphone off
 * but, saying nothing of the camera, has it on. Ids must be unique, as they are React keys, and
 * one entry alone is the user.
 */
export const DEMO_MEETING_PARTICIPANTS = [
  { id: "me", name: "You", flag: "🇨🇳", lang: "zh", langLabel: "中文", isMe: true },
  {
    id: "p1",
    name: "Emma",
    flag: "🇺🇸",
    lang: "en",
    langLabel: "EN",
    isSpeaking: true,
    subtitle: "Let's start with the launch plan.",
  },
  { id: "p2", name: "Haruto", flag: "🇯🇵", lang: "ja", langLabel: "日本語", subtitle: "はい、お願いします。" },
  { id: "p3", name: "Minji", flag: "🇰🇷", lang: "ko", langLabel: "한국어", micOn: false },
  { id: "p4", name: "Mateo", flag: "🇪🇸", lang: "es", langLabel: "ES", camOn: false },
  { id: "p5", name: "Chloé", flag: "🇫🇷", lang: "fr", langLabel: "FR", subtitle: "Je suis d'accord." },
  { id: "p6", name: "Omar", flag: "🇸🇦", lang: "ar", langLabel: "العربية" },
  { id: "p7", name: "Irina", flag: "🇷🇺", lang: "ru", langLabel: "RU", camOn: false },
  { id: "p8", name: "Lei", flag: "🇨🇳", lang: "zh", langLabel: "中文" },
  { id: "p9", name: "Oliver", flag: "🇬🇧", lang: "en", langLabel: "EN" },
  { id: "p10", name: "Grace", flag: "🇦🇺", lang: "en", langLabel: "EN" },
  { id: "p11", name: "Mei", flag: "🇸🇬", lang: "zh", langLabel: "中文", micOn: false },
].map((participant) => ({ ...USUAL, ...participant }));

export type DemoParticipant = (typeof DEMO_MEETING_PARTICIPANTS)[number];

export const nameOf = ({ isMe, name }: DemoParticipant) => (isMe ? "我" : name);

/**
 * The const assertion keeps each type as a literal, which lets the panel use it to look up a tint.
 * Times double as React keys and must differ.
 */
export const DEMO_MEETING_NOTES = [
  { time: "00:02:15", type: "note", text: "Emma 介绍了春季发布计划。" },
  { time: "00:05:40", type: "decision", text: "先在日本和韩国上线。" },
  { time: "00:08:30", type: "action", text: "Haruto 在周五前发来应用商店文案。" },
  { time: "00:12:05", type: "note", text: "Mateo 问到欧洲的定价。" },
  { time: "00:15:00", type: "action", text: "Chloé 预约下次会议。" },
] as const;

/**
 * Names are shown as written here, so the user's own line appears under "You", not the "我" of the
 * tiles.
 */
export const DEMO_MEETING_CHAT = [
  { id: "c1", name: "Emma", text: "Welcome, everyone!", time: "00:03" },
  { id: "c2", name: "Haruto", text: "よろしくお願いします。", time: "00:04" },
  { id: "c3", name: "Mateo", text: "¡Hola a todos!", time: "00:05" },
  { id: "c4", name: "You", text: "大家好！", time: "00:06" },
];
