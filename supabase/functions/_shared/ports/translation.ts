export type TranslationPort = {
  /** The languages are codes such as "fr" or "en-US"; `from` may be "auto". */
  translate(request: { text: string; from: string; to: string }): Promise<string>;
};
