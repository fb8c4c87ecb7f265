import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode, readFailure } from "@/core/backend/failureCode";
import { formatZumiNumber, normalizeCallNumber } from "@/core/identity/zumiNumber";
import type { Text } from "@/core/language/text";
import { Call } from "../Call";
import { dialedNumber } from "../dial/dialedNumber";
import type { PickText } from "../requestMicrophone";
import { playBusyTone } from "../tones";
import { acceptCall, type CallParty, createCall, endCall, isAnsweredHere, isCalleeBusy } from "./api";
import { type CallMode, type CallVariant, isFinished, toCallVariant } from "./callRow";
import { texts } from "./texts";

const RING_REFUSALS: Partial<Record<string, Text>> = {
  too_many_rings: texts.tooManyRings,
  enough_rings_today: texts.enoughToday,
  blocked_by_recipient: texts.notAccepted,
  rings_you: texts.ringsYou,
};
/** These hold for whatever reaches somebody, and another try would fail too. */
const LASTING_REFUSALS = ["account_on_hold", "recipient_closed", "too_many_strangers"];

interface CallOrder {
  /** Null while the own number is still loading. */
  caller: CallParty | null;
  number: string;
  mode: CallMode;
  variant: CallVariant;
  label?: string;
}

/** Why the callee cannot be rung now, if there is a reason. */
async function checkCalleeBusy(caller: CallParty, callee: string): Promise<Text | null> {
  if (callee === caller.number) return texts.ownNumber;
  const { data: busy, error } = await isCalleeBusy(callee);
  if (error) return texts.checkFailed;
  return busy ? texts.busy : null;
}

/** Rings the callee. Two people may call each other at the same moment: the second one's ring answers the first. */
async function ringOrAnswer(id: string, caller: CallParty, callee: string, order: CallOrder) {
  const ring = () => createCall(id, caller, callee, order);
  const placed = await ring();
  const { code, details: theirRing } = readFailure(placed.error);
  if (code !== "rings_you" || !theirRing) return placed;
  const answered = await acceptCall(theirRing);
  if (answered.error) void endCall(theirRing);
  if (!answered.data || isAnsweredHere(answered.data)) return answered;
  // They may have hung up just then. If not, another of the caller's own devices has picked up.
  return isFinished(answered.data) ? ring() : placed;
}

/** Rings the number with the waiting microphone grant. Null, after a toast that says why, when it does not ring. */
export async function placeCall(order: CallOrder, t: PickText): Promise<Call | null> {
  const { caller } = order;
  const callee = normalizeCallNumber(dialedNumber(order.number));

  function refuse(reason: Text) {
    (reason === texts.enterNumber ? toast : toast.error)(t(reason));
    if (reason === texts.busy || reason === texts.ownNumber) playBusyTone();
    return null;
  }

  if (!callee) return refuse(texts.enterNumber);
  if (!caller) return refuse(texts.loadingNumber);
  const obstacle = await checkCalleeBusy(caller, callee);
  if (obstacle) return refuse(obstacle);

  const id = crypto.randomUUID();
  const { data: row, error } = await ringOrAnswer(id, caller, callee, order);
  if (!row) {
    console.error("[calls/signalling] the call was not placed:", error?.message);
    const code = failureCode(error) ?? "";
    // Only the reply may have been lost, and the callee would talk to nobody.
    if (code === "NETWORK_ERROR") void endCall(id);
    if (LASTING_REFUSALS.includes(code)) {
      toast.error(explainFailure(error));
      return null;
    }
    return refuse(RING_REFUSALS[code] ?? texts.startFailed);
  }
  return new Call({
    callId: row.id,
    mode: order.mode,
    callVariant: toCallVariant(row.call_type),
    label: order.label ?? formatZumiNumber(callee),
  });
}
