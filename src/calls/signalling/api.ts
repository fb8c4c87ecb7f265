import { supabase } from "@/core/backend/client";
import { failureCode } from "@/core/backend/failureCode";
import { CALL_TYPES, type CallMode, type CallRow, type CallVariant, callRoomName } from "./callRow";

export interface CallParty {
  userId: string;
  number: string;
}

const SETUP_TIMEOUT_MS = 15_000;

/** Until a call is placed or answered, further taps are ignored, which must not last for ever. */
const setupDeadline = () => AbortSignal.timeout(SETUP_TIMEOUT_MS);

export function isCalleeBusy(number: string) {
  return supabase.rpc("is_callee_busy", { p_number: number }).abortSignal(setupDeadline());
}

export function createCall(caller: CallParty, callee: string, mode: CallMode, variant: CallVariant) {
  return supabase
    .from("active_calls")
    .insert({
      caller_id: caller.userId,
      caller_zumi_number: caller.number,
      callee_zumi_number: callee,
      channel_name: callRoomName(caller.number, callee),
      call_mode: mode,
      call_type: CALL_TYPES[variant],
      status: "ringing",
    })
    .select()
    .abortSignal(setupDeadline())
    .single();
}

/** Ends a call whose row the caller never got to see. The callee may have picked up meanwhile. */
export async function endUnseenCall(caller: CallParty, callee: string): Promise<void> {
  await supabase
    .from("active_calls")
    .update({ status: "ended" })
    .match({ caller_id: caller.userId, callee_zumi_number: callee })
    .in("status", ["ringing", "answered"]);
}

export function readCall(callId: string) {
  return supabase.from("active_calls").select().eq("id", callId).maybeSingle();
}

/** All of a callee's devices ring, and one of them gets the call. */
const THIS_DEVICE = crypto.randomUUID();

export const isAnsweredHere = (row: CallRow) => row.status === "answered" && row.answered_on === THIS_DEVICE;

/** Gives the row as it then stands: it may have ended meanwhile, or another device may have been first. */
export async function acceptCall(callId: string) {
  const accept = () =>
    supabase
      .from("active_calls")
      .update({ status: "answered", answered_on: THIS_DEVICE })
      .eq("id", callId)
      .select()
      .abortSignal(setupDeadline())
      .maybeSingle();
  const outcome = await accept();
  // Perhaps only the reply was lost, and the caller would hear nobody.
  return failureCode(outcome.error) === "NETWORK_ERROR" ? accept() : outcome;
}

/** Hangs up, or refuses a ringing call. */
export async function endCall(callId: string): Promise<void> {
  const { error } = await supabase.from("active_calls").update({ status: "ended" }).eq("id", callId);
  if (error) console.warn("[calls/signalling] the call was not updated:", error.message);
}

export const RINGS_FOR_MS = 60_000;

/**
 * The newest call that began to ring on the number within the last minute. The address holds no time: this is polled,
 * and the browser asks the backend's leave for each address that is new.
 */
export async function readRingingCall(number: string) {
  const { data } = await supabase
    .from("active_calls")
    .select()
    .eq("callee_zumi_number", number)
    .eq("status", "ringing")
    .order("created_at", { ascending: false })
    .limit(1)
    .maybeSingle();
  return data && Date.parse(data.created_at) >= Date.now() - RINGS_FOR_MS ? data : null;
}
