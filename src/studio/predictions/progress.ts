import { useState } from "react";
import { usePoll } from "@/core/async/poll";

const USUAL_SECONDS = 90;
const TICK_MS = 500;

/** The service tells no progress. This is a point a second up to 90, and then a creep to 99. */
export function progressAt(seconds: number): number {
  const overtime = Math.min(Math.max(seconds - USUAL_SECONDS, 0), USUAL_SECONDS);
  return Math.min(seconds, USUAL_SECONDS) + (overtime / USUAL_SECONDS) * 9;
}

/** The clock of a generation, from when its component appears. Only that component is drawn at each tick. */
export function useGenerationClock(secondsBefore = 0) {
  const [startedAt] = useState(() => Date.now() - secondsBefore * 1000);
  const read = () => Math.floor((Date.now() - startedAt) / 1000);
  const [elapsed, setElapsed] = useState(secondsBefore);
  usePoll(() => setElapsed(read()), TICK_MS);
  return { elapsed, percent: progressAt(elapsed), secondsLeft: Math.max(0, USUAL_SECONDS - elapsed), read };
}
