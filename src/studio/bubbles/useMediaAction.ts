/*
 * Keeps the state of one video clip for a chat result, from looking through running to done or
 * error. An effect runs on mount and again when a settled state turns back to waiting: it may
 * place an order, then follows the prediction under one key until there is an outcome to set.
 * Retrying orders again under that same key and sets the state to running, which wakes the effect.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { explainFailure } from "@/core/backend/explainFailure";
import { claimArrival } from "@/core/intents/arrivals";
import type { IntentCardProps } from "@/core/intents/IntentCard";
import { pickText } from "@/core/language/text";
import { clipReady } from "../../../supabase/functions/_shared/catalogues/clipReady";
import { startPrediction } from "../predictions/api";
import { awaitClip } from "../predictions/awaitClip";
import { clipRefusals, texts } from "./texts";

export interface ClipWish {
  prompt: string;
  aspect_ratio: string;
  duration: number;
}

type MediaState =
  | { status: "looking" }
  | { status: "running" }
  | { status: "done"; videoUrl: string }
  | { status: "error"; reason: string };

const failed = (error: unknown): MediaState => ({
  status: "error",
  reason: explainFailure(error, clipRefusals),
});

/**
 * The clip of a stored result. It is ordered when the result arrives or the user retries; any other drawing
 * only follows the prediction that the server keeps under the result's id.
 */
export function useMediaAction({ result, onResult, conversationId }: IntentCardProps, wish: ClipWish) {
  // Held in state so that a result without a dispatch id keeps one random key across renders; the
  // order and the wait must name the same key.
  const [key] = useState(() => result.dispatch_id ?? crypto.randomUUID());
  const [state, setState] = useState<MediaState>({ status: "looking" });
  // Null until this drawing places an order itself. The follow step reads it to tell its own order
  // from a clip it merely looks up.
  const order = useRef<Promise<unknown>>(null);

  function start() {
    order.current = startPrediction({ ...wish, key, model: "kling", again: true, chat_id: conversationId });
    setState({ status: "running" });
  }

  const follow = useEffectEvent(async (signal: AbortSignal): Promise<MediaState | null> => {
    // A rejected order throws here, so it ends as an error state instead of a wait for a clip that
    // was not ordered.
    await order.current;
    const outcome = await awaitClip(key, { signal, onWaiting: () => setState({ status: "running" }) });
    if (!outcome) return null;
    if (outcome.status === "timedOut") return { status: "error", reason: pickText(texts.clipTimedOut) };
    if (outcome.status !== "ready") return failed(outcome.error);
    // A chat hears of it from the server, whoever is watching.
    if (order.current && !conversationId) onResult(pickText(clipReady(outcome.videoUrl)));
    return { status: "done", videoUrl: outcome.videoUrl };
  });
  const startOnArrival = useEffectEvent(() => claimArrival(result) && start());

  const waiting = state.status === "looking" || state.status === "running";
  // Depends on the waiting flag, not on the state, so the step from looking to running does not
  // abort the follow and begin another.
  useEffect(() => {
    if (!waiting) return;
    const drawn = new AbortController();
    // Must come before the follow, which reads the order as its first step.
    startOnArrival();
    void follow(drawn.signal)
      .catch(failed)
      .then((next) => next && !drawn.signal.aborted && setState(next));
    return () => drawn.abort();
  }, [waiting]);

  return { state, retry: start };
}
