/** An avatar's views. Width to height: 1:1, 2:3, and 1:2 or the nearest that the service has. */
export type ImageShape = "square" | "portrait" | "tall";

export type ImageRatio = "1:1" | "16:9" | "9:16" | "4:3";

export type ImageRequest = {
  prompt: string;
  shape: ImageShape | ImageRatio;
  /** A public picture to start from. At a strength of 1 the result keeps closest to it. */
  reference?: { url: string; strength: number };
};

export type ImagePort = {
  /** Its pictures cost nothing and come at once. */
  isStandIn?: true;
  /** A PNG. */
  draw(request: ImageRequest): Promise<Uint8Array>;
};
