import { serverNow } from "@/core/async/serverClock";
import type { TransferRow } from "./api";

/** What a red packet shows one reader. */
export type PacketFace = "claimedByMe" | "claimed" | "expired" | "waiting" | "openable" | "notForMe";

export function packetFace(
  packet: TransferRow | null | undefined,
  { me, isMine }: { me: string; isMine: boolean },
): PacketFace {
  if (packet?.status === "claimed") return packet.claimed_by === me ? "claimedByMe" : "claimed";
  if (packet && isExpired(packet)) return "expired";
  if (isMine) return "waiting";
  return packet?.to_user_id === me ? "openable" : "notForMe";
}

/** The refund follows the end of the claim window by up to a minute. */
function isExpired({ status, expires_at }: TransferRow): boolean {
  if (status === "expired_refunded") return true;
  return status === "pending_claim" && expires_at !== null && Date.parse(expires_at) < serverNow();
}

/** A transfer card is a typed text, so it counts only if its sender really paid that money. */
export function isPaidBy({ from_user_id, status }: TransferRow, senderId: string): boolean {
  return from_user_id === senderId && status !== "pending_claim" && status !== "expired_refunded";
}
