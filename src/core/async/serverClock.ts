/** How far the server's clock is ahead of this device's. */
let aheadMs = 0;

/** Call it with the end of a new access token, by both clocks. */
export function setServerClock({ theirs, ours }: { theirs: number; ours: number }): void {
  aheadMs = theirs - ours;
}

/**
 * The present by the server's clock, for whatever the server has dated: a device's own may be a day off. Until someone
 * has signed in, it is the device's.
 */
export const serverNow = () => Date.now() + aheadMs;

/** The same as text, for what the server stores or is asked about. */
export const serverTime = (time = serverNow()) => new Date(time).toISOString();
