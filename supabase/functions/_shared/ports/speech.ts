export type SpeechPort = {
  /** MP3, arriving as it is made. Who may use the voice is the caller's to check: see `requireVoice`. */
  speak(request: { text: string; voiceId: string }): Promise<ReadableStream<Uint8Array>>;
};
