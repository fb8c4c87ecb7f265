import type { CallRow } from "../signalling/callRow";

type CallParties = Pick<CallRow, "caller_id" | "caller_zumi_number" | "callee_zumi_number">;

const MAX_UID = 2_147_483_646;

function callUidFromNumber(number: string): number {
  return Math.max(0, Number.parseInt(number.slice(-6), 10) || 0);
}

function hashToUid(text: string): number {
  let hash = 0;
  for (let index = 0; index < text.length; index++) hash = (hash * 31 + text.charCodeAt(index)) >>> 0;
  return (hash % MAX_UID) + 1;
}

/** The last six digits of a number, where those are not all zero. */
const resolveCallUid = (number: string | undefined, userId: string | null | undefined) =>
  callUidFromNumber(number ?? "") || hashToUid(userId ?? String(Date.now()));

/** Another uid, for when two numbers end alike. */
export function nextCallUid(uid: number): number {
  return ((uid + Math.floor(Math.random() * 100_000) + 1) % MAX_UID) + 1;
}

/** The user's id in the call's media room. The service throws out whoever is there when another comes in under theirs. */
export function callUidOf(userId: string | null, call: CallParties | null): number {
  const ofCaller = resolveCallUid(call?.caller_zumi_number, call?.caller_id);
  if (call?.caller_id === userId) return ofCaller;
  const ofCallee = resolveCallUid(call?.callee_zumi_number, userId);
  return ofCallee === ofCaller ? nextCallUid(ofCallee) : ofCallee;
}
