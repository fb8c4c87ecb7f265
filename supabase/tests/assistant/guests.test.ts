/*
 * Checks what visitors without an account may do: how many turns they get, who can see their
 * history, and what becomes of it on registering or after a week. Most limits are tried with
 * requests sent at once, since a count that is read and written separately would let too many
 * through. Where a test needs many turns from one address, it calls asGuestTurn directly with its
 * own work function. The last test covers the rights on points and display texts.
 */
import { randomBytes } from "node:crypto";
import { expect, test } from "vitest";
import { ownNetworkAddress, runJob, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { storedMessages } from "../../../local-backend/testing/features/chats.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { digest } from "../../functions/_shared/digest.ts";
import { asGuestTurn } from "../../functions/assistant/guests/guestTurns.ts";

const randomHex = () => randomBytes(32).toString("hex");

/**
 * The fingerprint and the guest_key are separate: a second guest can share the fingerprint and the
 * network but gets a key of its own. Every question claims guest_turn 0, so the limit cannot rest
 * on the client's own count.
 */
function newGuest(fingerprint = randomHex(), client = visitorClient()) {
  const device = { fingerprint, guest_key: randomHex() };
  return {
    ...device,
    ask: (message: string) => callFunction(client, "chat-completion", { ...device, message, guest_turn: 0 }),
    history: async () => (await callFunction(client, "guest-history-fetch", device)).body.messages,
    clear: () => callFunction(client, "guest-history-delete", { ...device, all: true }),
  };
}

/**
 * Starts all eight requests before awaiting one, and counts those answered with status 200.
 */
async function answeredOfEight(ask: () => Promise<{ status: number }>) {
  const replies = await Promise.all(Array.from({ length: 8 }, ask));
  return replies.filter(({ status }) => status === 200).length;
}

test("a guest gets five turns, also when asking at once, and clearing gives none back", async () => {
  const guest = newGuest();
  expect(await answeredOfEight(() => guest.ask("Hello"))).toBe(5);

  // Clearing removes the texts but not the count, so the next question still gets a 403.
  await guest.clear();
  expect(await guest.history()).toEqual([]);
  expect(await guest.ask("Hello")).toMatchObject({
    status: 403,
    body: { error: { message: expect.stringContaining("Guest turn limit") } },
  });
});

test("without a fingerprint the network address is counted, and a user is not counted at all", async () => {
  // The two visitors get five turns each, so they count as different addresses, while the
  // signed-in user has all eight answered.
  const clients = [visitorClient(), visitorClient(), (await createUser()).client];
  const answered = clients.map((client) =>
    answeredOfEight(() => callFunction(client, "chat-completion", { message: "Hello" })),
  );
  expect(await Promise.all(answered)).toEqual([5, 5, 8]);
});

test("inventing fingerprints ends at the turns of 20 guests", async () => {
  const address = ownNetworkAddress()["x-forwarded-for"];
  const ask = () => asGuestTurn(sql, { fingerprint: randomHex(), address }, async () => "An answer");
  // Each of the 105 calls has a new fingerprint, so only the limit of the address can stop them:
  // 20 guests with five turns make 100. The remaining five reject, hence allSettled.
  const turns = await Promise.allSettled(Array.from({ length: 105 }, ask));
  expect(turns.filter(({ status }) => status === "fulfilled")).toHaveLength(100);
});

test("a turn that fails costs nothing, neither the guest nor the others behind the address", async () => {
  const guest = newGuest();
  const address = ownNetworkAddress()["x-forwarded-for"];
  const takeTurn = (fingerprint: string, work: () => Promise<string>) =>
    asGuestTurn(sql, { fingerprint, address }, work);

  // 101 failures are more than the five turns of a guest and the 100 of an address, so either
  // allowance would be gone if failures were charged. The error of the work itself must reach the
  // caller.
  for (let turn = 0; turn < 101; turn++)
    await expect(takeTurn(guest.fingerprint, () => Promise.reject(new Error("No model")))).rejects.toThrow(
      "No model",
    );
  expect(await answeredOfEight(() => guest.ask("Hello"))).toBe(5);
  expect(await takeTurn(randomHex(), async () => "An answer")).toBe("An answer");
});

test("like devices share the limit in one network alone, and neither reads nor deletes the other's history", async () => {
  const [network, elsewhere] = [visitorClient(), visitorClient()];
  const guest = newGuest(randomHex(), network);
  const twin = newGuest(guest.fingerprint, network);
  const { body } = await guest.ask("A secret");

  expect(await twin.history()).toEqual([]);
  await twin.clear();
  expect(await guest.history()).toEqual([
    { role: "user", content: "A secret" },
    { role: "assistant", content: body.response },
  ]);
  // The guest has used one of the five shared turns, which leaves four for the twin. From another
  // network the same fingerprint starts afresh with five.
  expect(await answeredOfEight(() => twin.ask("Hello"))).toBe(4);
  expect(await answeredOfEight(() => newGuest(guest.fingerprint, elsewhere).ask("Hello"))).toBe(5);
});

test("registering moves the turns into the My AI chat once, and turns left behind go after 7 days", async () => {
  const [joiner, leaver, user] = [newGuest(), newGuest(), await createUser()];
  // The questions are asked one after the other, because the order of the moved messages is
  // checked below.
  for (const guest of [joiner, leaver]) for (const text of ["First", "Second"]) await guest.ask(text);

  const register = () => callFunction(user.client, "register-user", { guest_key: joiner.guest_key });
  // Both calls run at once and both succeed, yet the chat must hold exactly four messages. The
  // array comparison includes the length, so turns moved twice would fail.
  expect(await Promise.all([register(), register()])).toMatchObject([{ status: 200 }, { status: 200 }]);
  const { data: chat } = await user.client.from("chat_list").select("id").eq("kind", "my_ai").single();
  expect([...(await storedMessages(chat?.id ?? ""))]).toMatchObject([
    { content_type: "text", content: "First" },
    { content_type: "ai", content: expect.stringContaining("First") },
    { content_type: "text", content: "Second" },
    { content_type: "ai", content: expect.stringContaining("Second") },
  ]);
  expect(await joiner.history()).toEqual([]);

  // Only "First" is made seven days old, so the job must delete by the age of a turn and not by
  // guest. The row is found by the digest of the guest key.
  await sql`
    update private.guest_turns set created_at = now() - interval '7 days'
    where key_digest = ${await digest(leaver.guest_key)} and question = 'First'`;
  await runJob("purge-guest-turns");
  expect(await leaver.history()).toMatchObject([{ content: "Second" }, { role: "assistant" }]);
});

test("points are read by their owner alone, and no client writes them or the display texts", async () => {
  const [owner, other] = await Promise.all([createUser(), createUser()]);
  await sql`insert into points_accounts (user_id, activated_points) values (${owner.id}, 12)`;

  const points = ({ client }: typeof owner) => client.from("points_accounts");
  expect((await points(owner).select("activated_points")).data).toEqual([{ activated_points: 12 }]);
  // Reading somebody else's points is no error; the rows are just not there.
  expect((await points(other).select()).data).toEqual([]);

  const writes = await Promise.all([
    points(owner).update({ activated_points: 99 }).eq("user_id", owner.id),
    points(other).insert({ user_id: other.id }),
    owner.client.from("app_config").update({ value_en: "Mine" }).eq("key", "my_ai_subtitle"),
  ]);
  // 42501 is PostgreSQL's code for insufficient privilege. It is expected even for the owner's own
  // row.
  expect(writes.map(({ error }) => error?.code)).toEqual(["42501", "42501", "42501"]);
});
