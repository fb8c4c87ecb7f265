/** Width to height: 1:1, 2:3, and 1:2 or the nearest that the service has. */
export type ImageShape = "square" | "portrait" | "tall";

export type ImagePort = {
  /** Its pictures cost nothing and come at once. */
  isStandIn?: true;
  /** A PNG. */
  draw(request: { prompt: string; shape: ImageShape }): Promise<Uint8Array>;
};
