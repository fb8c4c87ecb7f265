export const CLIP_RATIOS = ["16:9", "9:16", "1:1", "4:3", "3:4"] as const;
export type ClipRatio = (typeof CLIP_RATIOS)[number];

/**
 * Bytes in, and out an MP4 that a browser plays. A file that will not do is refused with "not_a_video",
 * "not_a_sound", "not_a_picture", "media_too_long" or "media_too_large".
 */
export type MediaPort = {
  /**
   * The video keeps its own sound, and begins again until the voice has ended. The music is quieter than the voice,
   * and repeats.
   */
  mix(request: { video: Blob; voice?: Blob; music?: Blob }): Promise<Blob>;
  /** One after another, each fitted into the frame of the first. */
  join(request: { clips: Blob[]; music?: Blob }): Promise<Blob>;
  /** For stand-ins and seeds: a small, silent clip that drifts over a PNG or JPEG, or else over a gradient. */
  makeClip(request: { ratio: ClipRatio; seconds: number; picture?: Blob }): Promise<Blob>;
  /** The first frame, as a JPEG. */
  poster(request: { video: Blob }): Promise<Blob>;
  /** For how many seconds a file plays. One that was cut off is refused, which its first frame would not tell. */
  measure(request: { kind: "video" | "sound"; file: Blob }): Promise<number>;
};
