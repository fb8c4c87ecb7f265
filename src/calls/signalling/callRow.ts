import type { Row } from "@/core/backend/client";

export type CallRow = Row<"active_calls">;
export type CallMode = "audio" | "video";
type CallType = "normal" | "interpreter" | "avatar";

/** "tongsheng" translates into a stock voice and "fenshen" into the speaker's cloned one. */
export type CallVariant = "normal" | "tongsheng" | "fenshen";

export const CALL_TYPES: Record<CallVariant, CallType> = {
  normal: "normal",
  tongsheng: "interpreter",
  fenshen: "avatar",
};

/** A call as the person who is rung sees it. */
export interface IncomingCall {
  id: string;
  callerId: string;
  callerNumber: string;
  mode: CallMode;
  callType: CallType;
}

const normalizeCallType = (callType: string): CallType => CALL_TYPES[toCallVariant(callType)];

export const toCallMode = (mode?: string | null): CallMode => (mode === "video" ? "video" : "audio");

export const toIncomingCall = (row: CallRow): IncomingCall => ({
  id: row.id,
  callerId: row.caller_id,
  callerNumber: row.caller_zumi_number,
  mode: toCallMode(row.call_mode),
  callType: normalizeCallType(row.call_type),
});

/** From a row's call type, or from a link's, which may also say "clone". */
export function toCallVariant(callType: string | undefined): CallVariant {
  if (callType === "interpreter") return "tongsheng";
  return callType === "avatar" || callType === "clone" ? "fenshen" : "normal";
}

export const isFinished = ({ status }: CallRow) => status !== "ringing" && status !== "answered";

/** The pair's name, whoever calls whom. Each call has a media room of its own. */
export const callRoomName = (one: string, other: string) => `zumichat${[one, other].sort().join("")}`;

/** The other side of a call. Null for a number that nobody held. */
export const peerIdOf = (row: CallRow, userId: string) =>
  row.caller_id === userId ? row.callee_id : row.caller_id;
