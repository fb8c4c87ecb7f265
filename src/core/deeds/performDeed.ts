import { knownUserId } from "../auth/session";
import { supabase } from "../backend/client";
import { failureCode, isDatabaseFault } from "../backend/failureCode";
import { refusal, unwrap } from "../backend/outcome";
import type { Deed, DeedName } from "./defineDeed";
import { forgetDeed, isRecent, type KeptDeed, keepDeed, readDeed } from "./keptDeeds";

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
  "no_session",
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
  return !leavesOutcomeUnknown(error) && !TURNED_AWAY.includes(code) && !isDatabaseFault(code);
}

/** Whether the receipt of a deed that was done may still be had with another try. */
function isPassing(error: unknown): boolean {
  const code = failureCode(error) ?? "";
  return code === "NETWORK_ERROR" || code === "UPSTREAM_ERROR" || TURNED_AWAY.includes(code);
}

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

const ownName = (userId: string, name: DeedName) => `${userId}:${name}`;

async function nameForUser({ name }: { name: DeedName }) {
  const userId = await knownUserId();
  if (!userId) throw refusal("UNAUTHORIZED");
  return ownName(userId, name);
}

/** It has been done, so nothing that fails here may say otherwise. */
async function followUp<Order, Receipt, Means>(
  { follow }: Deed<Order, Receipt, Means>,
  receipt: Receipt,
  order: Order,
) {
  try {
    await follow?.(receipt, order);
  } catch (error) {
    console.warn("[core/deeds] what follows a deed has failed:", error);
  }
}

/** The receipt is null if the backend only knows that it was done. It stands in an object, as it may itself be null. */
type Outcome<Receipt> = { isDone: false } | { isDone: true; receipt: { is: Receipt } | null };

/** Finds out what became of a deed whose screen is gone or has moved on. */
async function catchUp<Order, Receipt, Means>(
  name: string,
  deed: Deed<Order, Receipt, Means>,
  kept: KeptDeed<Order>,
): Promise<Outcome<Receipt>> {
  const { key, order } = kept;
  const status = await settle(key);
  if (status === "given_up") return { isDone: false };
  try {
    const receipt = await deed.act(order, key);
    await followUp(deed, receipt, order);
    return { isDone: true, receipt: { is: receipt } };
  } catch (error) {
    if (failureCode(error) === "deed_given_up") return { isDone: false };
    if (status !== "done" && isFromTheRules(error)) forgetDeed(name, kept);
    if (status !== "done" || isPassing(error)) throw error;
    console.warn("[core/deeds] a deed was done, but its receipt cannot be had:", error);
    return { isDone: true, receipt: null };
  }
}

interface Press<Order, Receipt, Means> {
  means?: Means;
  /** Gets an earlier deed, if that turns out to have been done. */
  onMissed?(receipt: Receipt, order: Order): unknown;
}

/**
 * Does what was ordered, once. An order without a definite answer keeps its key, and an equal one sends that again;
 * before any other, or an equal one much later, it is found out what became of the first.
 */
export async function performDeed<Order, Receipt, Means>(
  deed: Deed<Order, Receipt, Means>,
  order: Order,
  { means, onMissed }: Press<Order, Receipt, Means> = {},
): Promise<Receipt> {
  const name = await nameForUser(deed);
  const termsOf = (some: Order) => JSON.stringify(deed.terms ? deed.terms(some) : some);
  return alone(name, async () => {
    const earlier = readDeed<Order>(name);
    const isEqual = earlier !== null && termsOf(earlier.order) === termsOf(order);
    const repeats = isEqual && !earlier.told && isRecent(earlier);
    if (earlier && !repeats) {
      const outcome = earlier.told ? null : await catchUp(name, deed, earlier);
      forgetDeed(name, earlier);
      if (outcome?.isDone) {
        if (outcome.receipt) await onMissed?.(outcome.receipt.is, earlier.order);
        throw refusal("earlier_deed_done");
      }
      if (isEqual && earlier.told) throw refusal("deed_repeated");
    }

    const current = repeats
      ? earlier
      : { key: crypto.randomUUID(), order, startedAt: Date.now(), told: false };
    if (!repeats) keepDeed(name, current);
    const act = () => deed.act(order, current.key, means);
    let mayBeDone = repeats;
    try {
      const receipt = await act().catch(async (error) => {
        if (!leavesOutcomeUnknown(error)) throw error;
        // To somebody who has signed in meanwhile, it would seem never to have arrived.
        if (ownName((await knownUserId()) ?? "", deed.name) !== name) throw error;
        // Often only the reply was lost. Without a connection the deed is kept, for the next press or screen.
        const status = await settle(current.key).catch(() => Promise.reject(error));
        if (status === "given_up") throw refusal("deed_given_up");
        mayBeDone = true;
        return act();
      });
      // The first order's, where a repeat came from another screen.
      await followUp(deed, receipt, current.order);
      forgetDeed(name, current);
      return receipt;
    } catch (error) {
      // A repeat that was turned away at the door says nothing about the try before it.
      if (!leavesOutcomeUnknown(error) && (!mayBeDone || isFromTheRules(error))) forgetDeed(name, current);
      throw error;
    }
  });
}

/** Whether a deed waits to be resumed, and `concerns` the screen that asks. */
export function hasUnansweredDeed<Order, Receipt, Means>(
  userId: string,
  { name }: Deed<Order, Receipt, Means>,
  concerns: (order: Order) => boolean,
): boolean {
  const kept = readDeed<Order>(ownName(userId, name));
  return kept?.told === false && concerns(kept.order);
}

/**
 * For a screen that opens again after a lost reply. Tells whether the order was done, or else never will be; null where
 * there is nothing to tell.
 */
export async function resumeDeed<Order, Receipt, Means>(
  deed: Deed<Order, Receipt, Means>,
): Promise<(Outcome<Receipt> & { order: Order }) | null> {
  const name = await nameForUser(deed);
  return alone(name, async () => {
    const kept = readDeed<Order>(name);
    if (!kept || kept.told) return null;
    const outcome = await catchUp(name, deed, kept);
    if (outcome.isDone) keepDeed(name, { ...kept, told: true });
    else forgetDeed(name, kept);
    return { ...outcome, order: kept.order };
  });
}
