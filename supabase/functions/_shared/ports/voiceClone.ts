export type VoiceClonePort = {
  /** Learns a voice from a recording. The speech port can then speak in the id that this gives. */
  clone(request: { name: string; sample: File }): Promise<string>;
  /** Deletes the voice of this name, if there is one. */
  forget(name: string): Promise<void>;
};
