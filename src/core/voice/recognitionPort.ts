/** The recognition service's code for an interface or device language. Without one it detects the language. */
export const STT_LANGUAGE_CODES: Partial<Record<string, string>> = {
  "zh-CN": "zho",
  zh: "zho",
  "zh-TW": "zho",
  "en-US": "eng",
  en: "eng",
  "ja-JP": "jpn",
  ja: "jpn",
  "ko-KR": "kor",
  ko: "kor",
  es: "spa",
  fr: "fra",
  de: "deu",
  pt: "por",
  ru: "rus",
  it: "ita",
  ar: "ara",
  hi: "hin",
  th: "tha",
  vi: "vie",
  id: "ind",
  tr: "tur",
};

export interface RecognitionSessionOptions {
  token: string;
  baseUri?: string;
  languageCode?: string;
  /** A finished utterance, as the service wrote it. */
  onCommit: (text: string) => void;
  /** The only way in which a session ends; errors before it are just logged. */
  onClose: () => void;
}

/** One session with a speech-recognition service. */
export interface RecognitionConnection {
  onOpen: (listener: () => void) => void;
  /** Takes 16-bit PCM. Throws while the socket is not open. */
  send: (chunk: { audioBase64: string; sampleRate: number }) => void;
  /** Has the service finish the utterance that it is hearing. Throws while the socket is not open. */
  commit: () => void;
  close: () => void;
}
