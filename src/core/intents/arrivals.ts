import type { IntentResult } from "./intentResult";

// A stored result is drawn at every opening of its chat, and on every device. What it does unasked (a
// setting, a jump) must happen once, on the device where the request was made.

const unclaimed = new Set<string>();

export function noteArrival({ dispatch_id }: Partial<IntentResult>): void {
  if (dispatch_id) unclaimed.add(dispatch_id);
}

/** True once for a result that has just arrived. Call it from an effect, never while rendering. */
export function claimArrival({ dispatch_id }: IntentResult): boolean {
  return dispatch_id !== undefined && unclaimed.delete(dispatch_id);
}

const awaited = new Map<string, () => void>();

/** Resolves once the card has done what the result does unasked. It may never be drawn, so wait with a limit. */
export function whenDone({ dispatch_id }: IntentResult): Promise<void> {
  return new Promise((resolve) => {
    if (dispatch_id) awaited.set(dispatch_id, resolve);
    else resolve();
  });
}

export function noteDone({ dispatch_id = "" }: IntentResult): void {
  awaited.get(dispatch_id)?.();
  awaited.delete(dispatch_id);
}
