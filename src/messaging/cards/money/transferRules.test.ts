/*
 * Checks which face a packet shows to each reader, and when a transfer card may show its amount.
 * Both tables start from one pending row and change only the fields under test.
 */
import { expect, test } from "vitest";
import type { TransferRow } from "./api";
import { isPaidBy, packetFace } from "./transferRules";

/**
 * Relative to the present, so the rows do not go stale; a negative number lies in the past.
 */
const inMinutes = (minutes: number) => new Date(Date.now() + minutes * 60_000).toISOString();

/**
 * Ann sends 8 to Ben, who has five minutes left to claim it.
 */
const row = (change: Partial<TransferRow>): TransferRow => ({
  id: "1",
  amount: 8,
  message: null,
  status: "pending_claim",
  from_user_id: "ann",
  to_user_id: "ben",
  claimed_by: null,
  expires_at: inMinutes(5),
  ...change,
});

// The faces are listed for Ann, Ben and Cy in that order. "long claimed" pins that a claim
// outranks a deadline already passed.
test.each([
  ["pending", row({}), ["waiting", "openable", "notForMe"]],
  ["overdue", row({ expires_at: inMinutes(-1) }), ["expired", "expired", "expired"]],
  ["refunded", row({ status: "expired_refunded" }), ["expired", "expired", "expired"]],
  [
    "long claimed",
    row({ status: "claimed", claimed_by: "ben", expires_at: inMinutes(-1) }),
    ["claimed", "claimedByMe", "claimed"],
  ],
  ["unreadable", null, ["waiting", "notForMe", "notForMe"]],
])("a %s packet, as its sender, its recipient and a third person see it", (_name, packet, faces) => {
  expect(["ann", "ben", "cy"].map((me) => packetFace(packet, { me, isMine: me === "ann" }))).toEqual(faces);
});

test.each([
  ["succeeded", "ann", true],
  ["succeeded", "ben", false],
  ["pending_claim", "ann", false],
  ["expired_refunded", "ann", false],
])("Ann's %s transfer, posted by %s, shows its amount: %s", (status, sender, shown) => {
  expect(isPaidBy(row({ status }), sender)).toBe(shown);
});
