// The client's music choice reads this catalogue too, so it imports nothing.

export const BGM_BUCKET = "bgm-library";

export const BGM_CLASSIC_TRACKS = [
  { key: "warm-piano", labelCn: "温暖钢琴", labelEn: "Warm piano" },
  { key: "upbeat-pop", labelCn: "活泼流行（TikTok 风）", labelEn: "Upbeat pop (TikTok)" },
  { key: "cinematic-hope", labelCn: "电影感希望", labelEn: "Cinematic hope" },
  { key: "light-acoustic", labelCn: "轻快吉他", labelEn: "Light acoustic" },
  { key: "emotional-strings", labelCn: "情感弦乐", labelEn: "Emotional strings" },
] as const;

export const BGM_YOUNG_TRACKS = [
  { key: "lofi-chill", labelCn: "Lofi 放松", labelEn: "Lofi chill" },
  { key: "phonk-drift", labelCn: "Phonk 漂移", labelEn: "Phonk drift" },
  { key: "city-pop", labelCn: "City Pop", labelEn: "City pop" },
  { key: "kpop-instrumental", labelCn: "K-Pop 伴奏", labelEn: "K-Pop instrumental" },
  { key: "edm-future-bass", labelCn: "EDM Future Bass", labelEn: "EDM future bass" },
  { key: "anime-style", labelCn: "动漫风", labelEn: "Anime style" },
  { key: "chinese-classical", labelCn: "古风国潮", labelEn: "Chinese classical" },
  { key: "trap-beat", labelCn: "Trap 节奏", labelEn: "Trap beat" },
  { key: "indie-folk-young", labelCn: "独立民谣", labelEn: "Indie folk" },
  { key: "synthwave-retro", labelCn: "合成器复古", labelEn: "Synthwave retro" },
] as const;

export const BGM_TRACKS = [...BGM_CLASSIC_TRACKS, ...BGM_YOUNG_TRACKS];

export type BgmTrack = (typeof BGM_TRACKS)[number];
