/*
 * Checks tips through the livestream-tip function: what they book, what is refused and what
 * remains when the room is deleted. stage gives a host with 1 quon, a fan with 7 and a room; its
 * tip helper returns booked or the error in the body, since a refusal comes with status 200 too.
 */
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { openLiveRoom } from "../../../local-backend/testing/features/live.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  historyOf,
} from "../../../local-backend/testing/features/money.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import type { TestUser } from "../../../local-backend/testing/users.ts";

async function stage() {
  const [host, fan] = await Promise.all([createUserWithQuon(1), createUserWithQuon(7)]);
  const room = await openLiveRoom(host);
  async function tip({ client }: TestUser, amount_quon: number, idempotency_key?: string) {
    const input = { room_id: room.id, amount_quon, idempotency_key };
    const { status, body } = await callFunction(client, "livestream-tip", input);
    expect(status).toBe(200);
    return body.error ?? "booked";
  }
  return { host, fan, room, tip };
}

test("a tip is booked once for its key, and outlasts its room", async () => {
  const { host, fan, room, tip } = await stage();
  // Sent together, so both may find the key unused. Both hear booked, but the fan pays once, 7 - 5
  // = 2, and the host goes from 1 to 4.5.
  expect(await Promise.all([tip(fan, 5, "once"), tip(fan, 5, "once")])).toEqual(["booked", "booked"]);
  // The same key with another amount is refused, not taken for a repeat.
  expect(await tip(fan, 1, "once")).toBe("idempotency_key_reused");

  expect([await balanceOf(fan), await balanceOf(host)]).toEqual([2, 4.5]);
  expect([(await historyOf(fan))[0], (await historyOf(host))[0]]).toEqual([
    "purchase -5",
    "revenue_share +3.5",
  ]);
  const deletion = host.client.from("live_rooms").delete().eq("id", room.id);
  // The delete returns the row as it was, with its totals.
  const deleted = await deletion.select("tip_total_quon, host_share_total_quon").single();
  expect(deleted.data).toEqual({ tip_total_quon: 5, host_share_total_quon: 3.5 });

  // A repeat with the same key is still answered as booked after the room is gone, without a
  // second tip.
  expect(await tip(fan, 5, "once")).toBe("booked");
  const tips = visitorClient().from("livestream_tips");
  expect(
    (await tips.select("tipper_name, amount_quon, host_share_quon").eq("room_id", room.id)).data,
  ).toEqual([{ tipper_name: fan.displayName, amount_quon: 5, host_share_quon: 3.5 }]);
  expect((await tips.select("tipper_user_id")).error?.code).toBe("42501");
  await assertBooksBalance();
});

test("a refused tip moves nothing", async () => {
  const { host, fan, room, tip } = await stage();
  expect(await tip(fan, 10)).toBe("insufficient_quon");
  // 2 is refused although the fan could pay it.
  expect(await tip(fan, 2)).toBe("invalid_amount");
  expect(await tip(fan, -5)).toBe("invalid_amount");
  expect(await tip(host, 1)).toBe("own_room");
  await sql`update live_rooms set status = 'ended' where id = ${room.id}`;
  expect(await tip(fan, 1)).toBe("room_not_live");

  expect([await balanceOf(fan), await balanceOf(host)]).toEqual([7, 1]);
  expect(await sql`select from livestream_tips where room_id = ${room.id}`).toHaveLength(0);
});
