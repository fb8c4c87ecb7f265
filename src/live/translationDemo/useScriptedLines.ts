import { useState } from "react";
import { usePoll } from "@/core/async/poll";

/** The lines said so far: one more after every interval since the component was mounted. */
export function useScriptedLines<Line>(script: readonly Line[], intervalMs: number): Line[] {
  const [said, setSaid] = useState(0);
  usePoll(() => setSaid((count) => count + 1), said < script.length ? intervalMs : null);
  return script.slice(0, said);
}
