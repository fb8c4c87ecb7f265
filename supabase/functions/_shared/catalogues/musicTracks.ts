// The client's music choice reads this catalogue too, so it imports nothing.

export const BGM_BUCKET = "bgm-library";

/**
 * The const assertion keeps each key as a literal type. Were they plain strings, MUSIC_IN_WORDS
 * could name a track that does not exist and still compile.
 */
export const BGM_CLASSIC_TRACKS = [
  { key: "warm-piano", label: { en: "Warm piano", zh: "温暖钢琴" } },
  { key: "upbeat-pop", label: { en: "Upbeat pop (TikTok)", zh: "活泼流行（TikTok 风）" } },
  { key: "cinematic-hope", label: { en: "Cinematic hope", zh: "电影感希望" } },
  { key: "light-acoustic", label: { en: "Light acoustic", zh: "轻快吉他" } },
  { key: "emotional-strings", label: { en: "Emotional strings", zh: "情感弦乐" } },
] as const;

/**
 * No key here repeats one of the classic list, so a key picks out a single track once both are
 * joined.
 */
export const BGM_YOUNG_TRACKS = [
  { key: "lofi-chill", label: { en: "Lofi chill", zh: "Lofi 放松" } },
  { key: "phonk-drift", label: { en: "Phonk drift", zh: "Phonk 漂移" } },
  { key: "city-pop", label: { en: "City pop", zh: "City Pop" } },
  { key: "kpop-instrumental", label: { en: "K-Pop instrumental", zh: "K-Pop 伴奏" } },
  { key: "edm-future-bass", label: { en: "EDM future bass", zh: "EDM Future Bass" } },
  { key: "anime-style", label: { en: "Anime style", zh: "动漫风" } },
  { key: "chinese-classical", label: { en: "Chinese classical", zh: "古风国潮" } },
  { key: "trap-beat", label: { en: "Trap beat", zh: "Trap 节奏" } },
  { key: "indie-folk-young", label: { en: "Indie folk", zh: "独立民谣" } },
  { key: "synthwave-retro", label: { en: "Synthwave retro", zh: "合成器复古" } },
] as const;

/**
 * The order is classic, then young: "lofi-chill" comes right after "emotional-strings", at index
 * 5.
 */
export const BGM_TRACKS = [...BGM_CLASSIC_TRACKS, ...BGM_YOUNG_TRACKS];

/** Music as it is asked for in words, and the track that comes closest. */
export const MUSIC_IN_WORDS = {
  none: null,
  piano: "warm-piano",
  upbeat: "upbeat-pop",
  calm: "lofi-chill",
  any: "light-acoustic",
} as const satisfies Record<string, BgmTrack["key"] | null>;

/**
 * Derived from the joined list, so a track added to either part widens this type, and with it the
 * keys that MUSIC_IN_WORDS may use.
 */
export type BgmTrack = (typeof BGM_TRACKS)[number];
