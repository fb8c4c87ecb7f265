export const LIVE_CARD_GRADIENTS = [
  "from-[#ef4444] to-[#f97316]",
  "from-[#8b5cf6] to-[#ec4899]",
  "from-[#3b82f6] to-[#06b6d4]",
  "from-[#22c55e] to-[#14b8a6]",
] as const;

const [red, violet, blue, green] = LIVE_CARD_GRADIENTS;

const sample = (
  id: string,
  title: string,
  display_name: string,
  host_language: string,
  viewer_count: number,
  gradient: string,
  emoji: string,
) => ({ id, room: { title, display_name, host_language, viewer_count }, gradient, emoji });

/** Shown while no room is on air. */
export const SAMPLE_LIVE_STREAMS = [
  sample("dl1", "🌃 东京涩谷十字路口直播", "Yuki", "ja", 1284, red, "🗼"),
  sample("dl2", "Live coding: a chat app from scratch", "Alex", "en", 432, blue, "💻"),
  sample("dl3", "🍜 首尔深夜美食探店", "Minji", "ko", 2103, violet, "🍜"),
  sample("dl4", "Atelier · painting in real time 🎨", "Chloé", "fr", 318, green, "🎨"),
  sample("dl5", "🎤 周五电音派对 · Live DJ", "阿杰", "zh", 5421, "from-[#7c3aed] to-[#0ea5e9]", "🎧"),
  sample("dl6", "Sunset yoga from Bali 🧘‍♀️", "Maya", "en", 786, "from-[#f59e0b] to-[#ec4899]", "🧘"),
];
