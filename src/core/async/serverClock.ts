import * as z from "zod/mini";
import { readLocalCache, writeLocalCache } from "../cache/localCache";

const COPY = "server_clock";

/** A reply is dated as it leaves, and may take this long to arrive. */
const SLOWEST_REPLY_MS = 10_000;

/** How far the server's clock is ahead of this device's. */
let aheadMs = readLocalCache(COPY, null, z.number(), Number.POSITIVE_INFINITY) ?? 0;

/** Call it with the server's time as a reply of its arrives. */
export function setServerClock(theirs: number): void {
  const behind = theirs - serverNow();
  if (behind > 0 || behind < -SLOWEST_REPLY_MS) {
    aheadMs += behind;
    writeLocalCache(COPY, null, aheadMs);
  }
}

/**
 * The present by the server's clock, for whatever the server has dated: a device's own may be a day off, and be put right
 * at any time. Until the server has once answered, it is the device's.
 */
export const serverNow = () => Date.now() + aheadMs;

/** The same as text, for what the server stores or is asked about. */
export const serverTime = (time = serverNow()) => new Date(time).toISOString();
