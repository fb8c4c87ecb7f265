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

/** From a row's call type, or from a link's, which may also say "clone". */
export function toCallVariant(callType: string | undefined): CallVariant {
  if (callType === "interpreter") return "tongsheng";
  return callType === "avatar" || callType === "clone" ? "fenshen" : "normal";
}

export const isFinished = ({ status }: CallRow) => status !== "ringing" && status !== "answered";

/** The same room whoever calls whom. */
export const callRoomName = (one: string, other: string) => `zumichat${[one, other].sort().join("")}`;

/** The other side of a call. A number that nobody held has no user. */
export function peerOf(row: CallRow, userId: string) {
  return row.caller_id === userId
    ? { userId: row.callee_id, number: row.callee_zumi_number }
    : { userId: row.caller_id, number: row.caller_zumi_number };
}
