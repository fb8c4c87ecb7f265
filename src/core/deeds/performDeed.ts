import { supabase } from "../backend/client";
import { failureCode, isDatabaseFault } from "../backend/failureCode";
import { BackendError, unwrap } from "../backend/outcome";
import { forgetDeed, isRecent, type KeptDeed, keepDeed, readDeed } from "./keptDeeds";

export interface Deed<Order, Receipt> {
  /** Whose deed it is and what it concerns, such as "<user id>:tip:<room id>". The device keeps one of each name. */
  name: string;
  /** Throws unless it is done. The backend must answer a repeated key with the first result. */
  act: (order: Order, key: string) => Promise<Receipt>;
  /** Runs by itself only for a deed whose end was missed. */
  onDone?: (receipt: Receipt, order: Order) => unknown;
}

/** No reply, one from something between the user and the rules, or one that came before the deed's end. */
const UNANSWERED = ["NETWORK_ERROR", "INTERNAL_ERROR", "UPSTREAM_ERROR", "deed_under_way"];

/**
 * Refusals of the caller, their session or their pace. They come before the rules, so to a repeat they say nothing about
 * the try before it. Any other code is the rules' own.
 */
const TURNED_AWAY = [
  "UNAUTHORIZED",
  "session_ended",
  "PGRST301",
  "PGRST303",
  "account_on_hold",
  "FORBIDDEN",
  "not_platform_admin",
  "not_platform_owner",
  "not_contest_admin",
  "RATE_LIMITED",
  "BUDGET_EXHAUSTED",
  "NOT_CONFIGURED",
];

export function leavesOutcomeUnknown(error: unknown): boolean {
  const code = failureCode(error);
  return !code || UNANSWERED.includes(code);
}

function isFromTheRules(error: unknown): boolean {
  const code = failureCode(error) ?? "";
  return !TURNED_AWAY.includes(code) && !isDatabaseFault(code);
}

/** Whether the receipt of a deed that was done may still be had with another try. */
function isPassing(error: unknown): boolean {
  const code = failureCode(error) ?? "";
  return code === "NETWORK_ERROR" || code === "UPSTREAM_ERROR" || TURNED_AWAY.includes(code);
}

const refusal = (code: string) => new BackendError({ code, message: code });

/** Two windows may show the same screen, or one may show it again, and only one of them acts at a time. */
async function alone<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  if (!("locks" in navigator)) return work();
  return navigator.locks.request(name, { ifAvailable: true }, (lock) => {
    if (!lock) throw refusal("deed_in_progress");
    return work();
  });
}

/**
 * "given_up" for one that has not reached the backend by now, and never will be done. "dropped" is one that waits for an
 * outside service: a repeat asks that, and is refused with "deed_given_up" unless it was done.
 */
const settle = (key: string) => unwrap(supabase.rpc("settle_deed", { p_key: key }));

/** Finds out what became of a deed whose screen is gone or has moved on. If it was done, its end is made up for. */
async function catchUp<Order, Receipt>(
  { act, onDone }: Deed<Order, Receipt>,
  { key, order }: KeptDeed<Order>,
): Promise<boolean> {
  const status = await settle(key);
  if (status === "given_up") return false;
  try {
    const receipt = await act(order, key);
    await onDone?.(receipt, order);
  } catch (error) {
    if (failureCode(error) === "deed_given_up") return false;
    if (status !== "done" || isPassing(error)) throw error;
    console.warn("[core/deeds] a deed was done, but its receipt cannot be had:", error);
  }
  return true;
}

/**
 * Does what was ordered, once. An order without a definite answer keeps its key, and an equal one sends that again;
 * before any other, or an equal one much later, it is found out what became of the first.
 */
export function performDeed<Order, Receipt>(deed: Deed<Order, Receipt>, order: Order): Promise<Receipt> {
  const { name, act } = deed;
  return alone(name, async () => {
    const earlier = readDeed<Order>(name);
    const isEqual = JSON.stringify(earlier?.order) === JSON.stringify(order);
    const repeats = isEqual && earlier !== null && !earlier.told && isRecent(earlier);
    if (earlier && !repeats) {
      const isNews = !earlier.told && (await catchUp(deed, earlier));
      forgetDeed(name, earlier);
      if (isNews) throw refusal("earlier_deed_done");
      if (isEqual && earlier.told) throw refusal("deed_repeated");
    }

    const current = repeats
      ? earlier
      : { key: crypto.randomUUID(), order, startedAt: Date.now(), told: false };
    if (!repeats) keepDeed(name, current);
    let mayBeDone = repeats;
    try {
      const receipt = await act(order, current.key).catch(async (error) => {
        if (!leavesOutcomeUnknown(error)) throw error;
        // Often only the reply was lost. Without a connection the deed is kept, for the next press or screen.
        const status = await settle(current.key).catch(() => Promise.reject(error));
        if (status === "given_up") throw refusal("deed_given_up");
        mayBeDone = true;
        return act(order, current.key);
      });
      forgetDeed(name, current);
      return receipt;
    } catch (error) {
      // A repeat that was turned away at the door says nothing about the try before it.
      if (!leavesOutcomeUnknown(error) && (!mayBeDone || isFromTheRules(error))) forgetDeed(name, current);
      throw error;
    }
  });
}

export const hasUnansweredDeed = (name: string) => readDeed(name)?.told === false;

/**
 * For a screen that opens again after a lost reply. Tells whether the order was done, or else never will be; null where
 * there is nothing to tell.
 */
export function resumeDeed<Order, Receipt>(deed: Deed<Order, Receipt>) {
  return alone(deed.name, async () => {
    const kept = readDeed<Order>(deed.name);
    if (!kept || kept.told) return null;
    const isDone = await catchUp(deed, kept);
    if (isDone) keepDeed(deed.name, { ...kept, told: true });
    else forgetDeed(deed.name, kept);
    return { isDone, order: kept.order };
  });
}
