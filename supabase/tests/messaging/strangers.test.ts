import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { ringingRow } from "../../../local-backend/testing/features/calls.ts";
import { scheduleMeeting } from "../../../local-backend/testing/features/meetings.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

type Stranger = { id: string; number: string };

/** Accounts that nobody signs in to. */
async function createStrangers(count: number): Promise<Stranger[]> {
  const created = await sql<{ id: string }[]>`
    insert into auth.users (email) select gen_random_uuid() || '@example.com' from generate_series(1, ${count})
    returning id`;
  return sql<Stranger[]>`
    select user_id as id, zumi_number as number from users where user_id in ${sql(created.map(({ id }) => id))}`;
}

const ids = (people: { id: string }[]) => people.map(({ id }) => id);

test("a day has room for a club of 150 and its meeting, and no door reaches more strangers than the others", async () => {
  const [organiser, friend, callee] = await Promise.all([createUser(), createUser(), createUser()]);
  const strangers = await createStrangers(220);
  await sql`
    insert into private.people_shown (user_id, person_id)
    select ${organiser.id}, user_id from users where user_id in ${sql(ids([friend, ...strangers]))}`;
  const [club, rest, tooMany] = [strangers.slice(0, 150), strangers.slice(150, 199), strangers.slice(199)];
  const call = (name: string, body: object) =>
    callFunction(organiser.client, name, body).then(({ body }) => body.error?.code ?? body);
  const group = (people: Stranger[]) =>
    call("create-group-conversation", { title: "Club", memberUserIds: ids(people) });
  const meeting = await scheduleMeeting(organiser);
  const invite = (people: Stranger[]) =>
    call("send-meeting-invitation", {
      session_id: meeting.id,
      invitee_zumi_numbers: people.map(({ number }) => number),
    });

  const { conversationId } = (await group(club)).data;
  for (let from = 0; from < 150; from += 50) {
    expect(await invite(club.slice(from, from + 50))).toMatchObject({ failed: [] });
  }
  expect(await call("find-or-create-direct-conversation", { otherUserId: friend.id })).toHaveProperty("data");
  expect(await invite(rest)).toMatchObject({ failed: [] });

  const [stranger] = tooMany.slice(-1);
  expect(await group(tooMany)).toBe("too_many_strangers");
  expect(await invite(tooMany.slice(0, 2))).toMatchObject({
    failed: [{ reason: "too_many_strangers" }, { reason: "too_many_strangers" }],
  });
  const direct = { otherUserId: stranger?.id };
  expect(await call("find-or-create-direct-conversation", direct)).toBe("too_many_strangers");
  const added = { conversation_id: conversationId, user_id: stranger?.id };
  expect(await call("chat-member-add", added)).toBe("too_many_strangers");
  const ring = await organiser.client.from("active_calls").insert(ringingRow(organiser, callee));
  expect(ring.error?.message).toBe("too_many_strangers");

  expect(await group([...club, ...rest])).toHaveProperty("data");
  expect(await call("find-or-create-direct-conversation", { otherUserId: friend.id })).toHaveProperty("data");
});

test("after many people, searches find only whole names and numbers, and in the end nobody", async () => {
  const tag = randomUUID().slice(0, 8);
  const [seeker, ann, ben] = await Promise.all([
    createUser(),
    createUser({ displayName: `Ann ${tag}` }),
    createUser({ displayName: `Ben ${tag}` }),
  ]);
  async function search(q: string) {
    const { body } = await callFunction(seeker.client, "search-users", { q });
    return body.error?.code ?? body.data.users.map(({ user_id }: { user_id: string }) => user_id);
  }
  const show = (people: number) =>
    sql`select private.count_call(${`people-shown:${seeker.id}`}, '1 day', ${people})`;

  expect(await search(tag)).toHaveLength(2);
  await show(498);
  expect(await search(tag)).toBe("whole_name_needed");
  expect([await search(`ann ${tag}`), await search(ben.zumiNumber)]).toEqual([[ann.id], [ben.id]]);

  await show(500);
  const cat = await createUser();
  // Whom one has found already can be found again.
  expect([await search(cat.zumiNumber), await search(ben.zumiNumber)]).toEqual(["RATE_LIMITED", [ben.id]]);
});
