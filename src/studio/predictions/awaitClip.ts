import { delay } from "@/core/async/delay";
import type { ApiError } from "@/core/backend/apiResult";
import { pollPrediction } from "./api";

const POLL_INTERVAL_MS = 5000;
const MOST_REPOLLS = 60;
/** The clip is made whether or not it can be asked after, so a minute without an answer is no failure. */
const MOST_ERRORS_IN_A_ROW = 12;
const FINAL_CODES = ["GENERATION_FAILED", "INSUFFICIENT_CREDIT", "NOT_FOUND"];

export type ClipOutcome =
  | { status: "ready"; videoUrl: string }
  | { status: "failed" | "unreachable"; error: ApiError }
  | { status: "timedOut" };

interface Waiting {
  signal: AbortSignal;
  /** Called after each poll that did not end the wait. */
  onWaiting?: () => void;
}

/** Polls a prediction to its end. Null once the signal is aborted: a late reply is never acted on. */
export async function awaitClip(key: string, { signal, onWaiting }: Waiting): Promise<ClipOutcome | null> {
  let errors = 0;
  for (let attempt = 0; attempt <= MOST_REPOLLS && !signal.aborted; attempt++) {
    const { data, error } = await pollPrediction(key);
    if (signal.aborted) break;
    if (data?.videoUrl) return { status: "ready", videoUrl: data.videoUrl };
    // The user's other devices may hear of the wish just before the clip is ordered.
    const mayFollow = attempt === 0 && error?.code === "NOT_FOUND";
    if (error && FINAL_CODES.includes(error.code) && !mayFollow) return { status: "failed", error };
    errors = error ? errors + 1 : 0;
    if (error && errors >= MOST_ERRORS_IN_A_ROW) return { status: "unreachable", error };
    if (!mayFollow) onWaiting?.();
    await delay(POLL_INTERVAL_MS);
  }
  return signal.aborted ? null : { status: "timedOut" };
}
