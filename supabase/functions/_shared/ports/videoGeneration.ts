export type VideoGenerationPort = {
  /** Resolves when the clip is made, which takes minutes: an MP4 and, where the service has one, a JPEG of it. */
  generate(request: { prompt: string }): Promise<{ video: Blob; thumbnail?: Blob }>;
};
