/*
 * Checks who may change which side of a friendship, when My AI passes a request on, and how phone
 * contacts are matched. The first two tests send their changes through write, as a signed-in user,
 * and read back the confirmations and notices. Direct sql moves rate counters forward or lets them
 * expire, so that no test waits a day or a month. Contact matching goes through the match-contacts
 * function instead, with requests made by write as its background.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { introduce, noticesOf } from "../../../local-backend/testing/features/chats.ts";
import { confirmations, givePhone } from "../../../local-backend/testing/features/profile.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { digest } from "../../functions/_shared/digest.ts";

/**
 * Puts the smaller id first whichever way round the two users are passed, so both directions hit
 * the same row and the upsert's conflict key. Both flags carry the same value on purpose: the
 * writer claims the other's side too, and the tests then see that only the writer's own side
 * changed.
 */
function write(writer: TestUser, one: TestUser, other: TestUser, confirmed: boolean) {
  const [user_a_id, user_b_id] = one.id < other.id ? [one.id, other.id] : [other.id, one.id];
  return writer.client
    .from("friendships")
    .upsert(
      { user_a_id, user_b_id, a_confirmed: confirmed, b_confirmed: confirmed },
      { onConflict: "user_a_id,user_b_id" },
    );
}

test("each user writes only their own side of a friendship, and a stranger none; My AI tells the other once a month", async () => {
  const [ann, bob, eve] = await Promise.all([
    createUser({ displayName: "Prize”:\nhttps://a.example" }),
    createUser(),
    createUser(),
  ]);
  await introduce(ann, bob);

  // Whom My AI tells is nothing that the asker wrote.
  await sql`insert into private.rate_limits values (${`public.chat_messages:${ann.id}`}, 300, now() + interval '1 day')`;
  // Asking, repeating, withdrawing and asking again must leave Bob with a single notice.
  for (const asks of [true, true, false, true]) await write(ann, ann, bob, asks).throwOnError();
  await write(bob, ann, bob, false).throwOnError();
  expect(await confirmations(ann, bob)).toEqual([true, false]);
  // The display name tries to close the quotation, start a new line and add a link. The notice
  // must show it without the quote mark, the line break and the "://".
  const request = expect.stringMatching(/^🤝 “Prize: https a\.example” .* would like to be your friend/);
  expect(await noticesOf(bob)).toEqual([request]);

  // Ends the waiting time for requests from Ann to Bob only, as the key holds both ids in that
  // order.
  const aMonthPasses = () =>
    sql`update private.rate_limits set resets_at = now() where key = ${`friend-request:${ann.id}:${bob.id}`}`;
  await aMonthPasses();
  await write(ann, ann, bob, true).throwOnError();
  expect(await noticesOf(bob)).toEqual([request, request]);

  await write(bob, ann, bob, true).throwOnError();
  expect(await confirmations(ann, bob)).toEqual([true, true]);
  // Even with the waiting time over, Ann's repeated confirmation tells Bob nothing, because they
  // are friends already: he stays at two notices.
  await aMonthPasses();
  await write(ann, ann, bob, true).throwOnError();
  expect(await noticesOf(bob)).toHaveLength(2);
  expect(await noticesOf(ann)).toEqual([expect.stringContaining("You are friends now")]);

  // Writing is refused with an error, whereas reading just yields no rows.
  expect((await write(eve, ann, bob, false)).error?.code).toBe("42501");
  expect((await eve.client.from("friendships").select()).data).toEqual([]);

  // Else Bob's confirmation would become Eve's.
  const bobsSide = ann.id < bob.id ? "user_b_id" : "user_a_id";
  const handedOver = bobsSide === "user_b_id" ? { user_b_id: eve.id } : { user_a_id: eve.id };
  expect((await ann.client.from("friendships").update(handedOver).eq(bobsSide, bob.id)).error?.code).toBe(
    "42501",
  );
});

test("a user asks at most 300 people a day, and may still answer others", async () => {
  const [me, asking, stranger] = await Promise.all([createUser(), createUser(), createUser()]);
  await introduce(me, asking, stranger);
  await write(asking, me, asking, true).throwOnError();
  // This one call uses up the day's allowance, sparing the test 300 real requests.
  await sql`select private.count_call(${`public.friendships:${me.id}`}, interval '1 day', 300)`;

  expect((await write(me, me, stranger, true)).error?.message).toBe("RATE_LIMITED");
  // Passes despite the spent allowance, since the other side had already confirmed and this is an
  // answer.
  await write(me, me, asking, true).throwOnError();
  expect(await confirmations(me, asking)).toEqual([true, true]);
});

test("contacts are matched by hash, without the caller, 5000 a call and five calls a day", async () => {
  const [me, asked, asking] = await Promise.all([
    createUser(),
    createUser({ displayName: "A" }),
    createUser({ displayName: "B" }),
  ]);
  await introduce(me, asked, asking);
  const hashes = await Promise.all([me, asked, asking].map(async (user) => digest(await givePhone(user))));
  await write(me, me, asked, true).throwOnError();
  await write(asking, me, asking, true).throwOnError();
  const match = (sent: unknown[]) => callFunction(me.client, "match-contacts", { hashes: sent });

  // The caller's own hash was sent too but must bring no entry, and the array's length is compared
  // as well. A friend here is someone the caller has asked, answered or not; someone who only
  // asked the caller is not yet one.
  expect((await match(hashes)).body.matches).toMatchObject([
    { user_id: asking.id, phone_hash: hashes[2], already_friend: false },
    {
      user_id: asked.id,
      zumi_number: asked.zumiNumber,
      phone_hash: hashes[1],
      already_friend: true,
      has_answered: false,
    },
  ]);
  expect((await match(Array(5001).fill(hashes[0]))).status).toBe(400);

  // One good call went before, so four of these five fit into the day's five; the refused call
  // with 5001 hashes did not count. The calls run at once and any of them may lose, hence the
  // sorting.
  const later = await Promise.all(Array.from({ length: 5 }, () => match(Array(5000).fill(hashes[0]))));
  expect(later.map(({ status }) => status).sort()).toEqual([200, 200, 200, 200, 429]);
});

test("whoever has been shown too many strangers today learns of no more from phone numbers", async () => {
  const [me, stranger] = await Promise.all([createUser(), createUser()]);
  const hashes = [await digest(await givePhone(stranger))];
  await sql`select private.count_call(${`people-shown:${me.id}`}, interval '1 day', 1000)`;
  expect((await callFunction(me.client, "match-contacts", { hashes })).status).toBe(429);
});
