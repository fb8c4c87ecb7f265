export type SpeechPort = {
  /** MP3, arriving as it is made. Who may use the voice is the caller's to check: see `requireVoice`. */
  speak(request: {
    text: string;
    voiceId: string;
    /** The text's, such as "fr" or "en-US". Not every voice speaks each. */
    language?: string;
  }): Promise<ReadableStream<Uint8Array>>;
};
