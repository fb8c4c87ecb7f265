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
  vendor?: string;
  model?: string;
  user_materials?: object[];
  /** Replaces the key's prediction if that has failed or takes too long. */
  again?: boolean;
}

export type PredictionName = { predictionId: string } | { key: string };

const startReply = z.object({ predictionId: z.optional(z.string()), started: z.boolean() });

const predictionState = z.object({
  status: z.string(),
  videoUrl: z.nullable(z.string()),
  reported: z.boolean(),
});

/** `started` is true for the one screen whose order was taken. */
export const startPrediction = (order: ClipOrder) =>
  unwrap(callApi(GENERATOR, order, { schema: startReply }));

export const pollPrediction = (name: PredictionName) => callApi(GENERATOR, name, { schema: predictionState });

export const cancelPrediction = (name: PredictionName) => callApi(GENERATOR, { ...name, action: "cancel" });

/** True for the first screen that asks, which then tells the chat of the clip. */
export async function claimReport(name: PredictionName): Promise<boolean> {
  const { data } = await callApi(
    GENERATOR,
    { ...name, action: "report" },
    { schema: z.object({ first: z.boolean() }) },
  );
  return data?.first === true;
}
