import type { ClipRatio } from "./media.ts";

export type ClipRequest = {
  /** The service's name for the model, which must be able to make this ratio and length. */
  model: string;
  prompt: string;
  ratio: ClipRatio;
  seconds: number;
  /** The public address of the first frame. */
  startImage?: string;
};

/** A clip takes minutes, so it is started and then asked after. */
export type VideoGenerationPort = {
  /** Gives the service's id of the work. Refuses with "INSUFFICIENT_CREDIT" when our account there is empty. */
  start(request: ClipRequest): Promise<string>;
  /** The video is an MP4. The service keeps it for an hour. */
  poll(
    id: string,
  ): Promise<
    | { status: "processing" }
    | { status: "failed"; reason?: "content_refused" }
    | { status: "succeeded"; video: Blob }
  >;
  cancel(id: string): Promise<void>;
};
