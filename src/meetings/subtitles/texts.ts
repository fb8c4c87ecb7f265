import type { Text } from "@/core/language/text";
import type { SttError } from "@/core/voice/keepRecognising";

export const textRule = "zhAndTw";

export const texts = {
  translation: { en: "Translation", zh: "翻译" },
  switchFailed: { en: "Could not turn translation on or off", zh: "翻译开关切换失败" },
  subtitles: { en: "Subtitles", zh: "字幕" },
  exhausted: {
    en: "Today's translation allowance for this meeting is used up. You hear the original.",
    zh: "本次会议今日的翻译额度已用完，你听到的是原声。",
  },
  /** To the speaker. */
  untranslated: {
    en: "Translation isn't working, so some hear only your own words",
    zh: "翻译暂时不可用，部分听众只能听到你的原话",
  },
  speaker: { en: "Speaker", zh: "发言人" },
};

export const sttErrorTexts: Record<SttError, Text> = {
  denied: { en: "Microphone permission denied", zh: "麦克风权限被拒绝" },
  unavailable: {
    en: "Speech recognition is not working, so your words are not subtitled",
    zh: "语音识别暂不可用，你的发言不会生成字幕",
  },
};
