import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";

const GENERATOR = "replicate-generate-video";

interface ClipOrder {
  /** What the clip is for. Every screen that orders under one key gets the same prediction. */
  key: string;
  prompt: string;
  aspect_ratio: string;
  duration: number;
  model: "kling";
  /** Replaces the key's prediction if that has failed or takes too long. */
  again: boolean;
  /** The My AI chat that hears of the clip. */
  chat_id?: string;
}

const predictionState = z.object({ status: z.string(), videoUrl: z.nullable(z.string()) });

export const startPrediction = (order: ClipOrder) => unwrap(callApi(GENERATOR, order));

export const pollPrediction = (key: string) => callApi(GENERATOR, { key }, { schema: predictionState });
