/*
 * Tests who may read an announcement and who may record having seen it. The audience is decided
 * twice, by the database's row rules and by `isTargeted` in the app, and the first test runs both
 * over the same filters so that they cannot drift apart. The others cover drafts, revoked and
 * future announcements, and each user's own reading state.
 */
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { makePlatformAdmin } from "../../../local-backend/testing/features/admins.ts";
import { announce } from "../../../local-backend/testing/features/announcements.ts";
import { tokenClient } from "../../../local-backend/testing/tokenClient.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { isTargeted } from "../../../src/profile/announcements/targeting.ts";
import type { Json } from "../../database.types.ts";

/**
 * A hidden row comes back as an empty list, and a refused query as no data at all; both count as
 * unreadable.
 */
async function canRead(client: TestUser["client"], id: string) {
  const { data } = await client.from("platform_announcements").select("id").eq("id", id);
  return data?.length === 1;
}

async function createReader(countryCode: string | undefined, vipLevel: string) {
  const user = await createUser({ countryCode });
  await sql`update user_profiles set vip_level = ${vipLevel} where user_id = ${user.id}`;
  // One object serves both sides: `client` asks the database, and the other fields are what
  // `isTargeted` judges.
  return { client: user.client, userId: user.id, countryCode: countryCode ?? null, vipLevel };
}

test("the row rules and the banner agree on an announcement's audience", async () => {
  const readers = {
    chinaV1: await createReader("CN", "v1"),
    chinaPseudo: await createReader("CN", "pseudo_v3"),
    statelessV2: await createReader(undefined, "v2"),
  };
  const named = [readers.statelessV2.userId];
  // The cases fix which part of a filter wins. `all` overrides the countries, and a named user
  // gets in whatever `vip_min` says. Country and level must both fit: with "CN" and "v1",
  // chinaPseudo fails on its level alone. A "pseudo_v3" reader does not count as "qualified"
  // either, and an empty filter reaches nobody.
  const cases: [NonNullable<Json>, (keyof typeof readers)[]][] = [
    [{ all: true, country_codes: ["JP"] }, ["chinaV1", "chinaPseudo", "statelessV2"]],
    [{ user_ids: named }, ["statelessV2"]],
    [{ all: false, user_ids: named, country_codes: [] }, ["statelessV2"]],
    [{ user_ids: named, vip_min: "gold" }, ["statelessV2"]],
    [{ country_codes: ["CN"] }, ["chinaV1", "chinaPseudo"]],
    [{ country_codes: ["CN"], vip_min: "v1" }, ["chinaV1"]],
    [{ vip_min: "qualified" }, ["chinaV1", "statelessV2"]],
    [{}, []],
  ];

  for (const [filter, audience] of cases) {
    // Expired, so that it is readable but appears in no other test's banner.
    const id = await announce({ status: "expired", target_filter: filter });
    for (const [name, reader] of Object.entries(readers)) {
      const expected = audience.some((member) => member === name);
      // The expected answer is compared with both at once, so a failure shows which side is wrong,
      // and the message names the reader and the filter.
      const answers = [await canRead(reader.client, id), isTargeted(filter, reader)];
      expect(answers, `${name} and ${JSON.stringify(filter)}`).toEqual([expected, expected]);
    }
  }
});

test("only administrators read a draft, guests read nothing, and no client writes", async () => {
  const [user, admin] = await Promise.all([createUser(), createUser()]);
  await makePlatformAdmin(admin);
  const { client: guest } = await tokenClient();
  const draft = await announce({ status: "draft", target_filter: { all: true } });
  // Expired announcements are readable to the users they target, so the guest and the visitor are
  // refused for who they are and not for the status.
  const published = await announce({ status: "expired", target_filter: { all: true } });

  expect(await canRead(admin.client, draft)).toBe(true);
  expect(await canRead(user.client, draft)).toBe(false);
  expect(await canRead(guest, published)).toBe(false);
  expect(await canRead(visitorClient(), published)).toBe(false);
  const announcements = admin.client.from("platform_announcements");
  // Even an administrator's own client may not publish a draft.
  expect((await announcements.update({ status: "live" }).eq("id", draft)).error?.code).toBe("42501");
});

test("a user reads neither a revoked announcement nor one that has yet to start", async () => {
  const { id, client } = await createUser();
  // The user is named outright, so only the status or the start time can hide these two.
  const target_filter = { user_ids: [id] };
  const revoked = await announce({ status: "revoked", target_filter });
  const future = await announce({ starts_at: "2999-01-01T00:00:00Z", target_filter });

  expect([await canRead(client, revoked), await canRead(client, future)]).toEqual([false, false]);
});

test("a dismissal is the user's own, and keeps the time at which they read it", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  const key = {
    user_id: user.id,
    announcement_id: await announce({ target_filter: { user_ids: [user.id] } }),
  };
  const statesOf = ({ client }: TestUser) => client.from("user_announcement_states");
  const now = new Date().toISOString();

  // Two upserts, each with one of the times. The second must leave `read_at` alone, which the last
  // check shows by finding both set.
  await statesOf(user)
    .upsert({ ...key, read_at: now })
    .throwOnError();
  await statesOf(user)
    .upsert({ ...key, dismissed_at: now })
    .throwOnError();
  // The other user sends the first user's key, so this would overwrite a row that is not theirs.
  expect((await statesOf(other).upsert({ ...key, dismissed_at: null })).error?.code).toBe("42501");

  expect((await statesOf(other).select()).data).toEqual([]);
  expect((await statesOf(user).select()).data).toEqual([
    { ...key, read_at: expect.any(String), dismissed_at: expect.any(String) },
  ]);
});
