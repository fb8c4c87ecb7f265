/*
 * Follows announcements from draft through publishing, revoking and expiry, checking what their
 * audience can read at each stage. An operator acts through the announcement functions, while a
 * reader queries the table with an ordinary client. The operator's id serves as the title, which
 * lets each test find its own rows.
 */
import { expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import { auditedEvents, createOperator } from "../../../local-backend/testing/features/admins.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * With publish false the announcement stays a draft, and the id in the reply is what later calls
 * use.
 */
async function create(operator: TestUser, target_filter: object, publish: boolean) {
  const create = { title: operator.id, body: "News", target_filter };
  return (await callFunction(operator.client, "announcement-publish", { create, publish })).body;
}

test.each([
  [{}, "empty_audience"],
  [{ country_codes: [] }, "empty_country_list"],
  [{ vip_min: "gold" }, "unknown_level"],
])("the filter %j is refused, and no draft is left", async (filter, refusal) => {
  const operator = await createOperator();
  expect((await create(operator, filter, true)).error).toBe(refusal);
  // Read by direct SQL, so a leftover draft would show up even though readers cannot see one.
  expect(await sql`select from platform_announcements where title = ${operator.id}`).toHaveLength(0);
});

test("its audience reads what was published, and never a draft, revoked or not", async () => {
  const [operator, reader] = await Promise.all([createOperator(), createUser({ countryCode: "QW" })]);
  const call = async (name: string, body: object) => (await callFunction(operator.client, name, body)).body;
  const seen = async () =>
    (await reader.client.from("platform_announcements").select("id, status").eq("title", operator.id)).data;
  // The country is in small letters and the level in capitals, yet the reader in QW without a
  // level must match.
  const filter = { country_codes: ["qw"], vip_min: "NONE" };
  const [kept, dropped] = [await create(operator, filter, false), await create(operator, filter, false)];

  // Leaves one untouched draft and one revoked draft; the reader may see neither, and the revoked
  // one can no longer be published.
  await call("announcement-revoke", { id: dropped.id });
  expect(await seen()).toEqual([]);
  expect((await call("announcement-publish", { id: dropped.id, publish: true })).error).toBe("not_a_draft");

  await call("announcement-publish", { id: kept.id, publish: true });
  expect(await seen()).toEqual([{ id: kept.id, status: "live" }]);
  // An enterprise's console shows and sorts by this time.
  expect(await sql`select starts_at from platform_announcements where id = ${kept.id}`).toEqual([
    { starts_at: expect.any(Date) },
  ]);

  // Ends the announcement now, so the job finds it due. The reader keeps seeing it, marked
  // expired.
  await sql`update platform_announcements set ends_at = now() where id = ${kept.id}`;
  await runJob("expire-announcements");
  expect(await seen()).toEqual([{ id: kept.id, status: "expired" }]);
  // The refused publishing leaves no entry, and neither does the job's expiry under this operator.
  expect(await auditedEvents(operator)).toEqual([
    "announcement_created",
    "announcement_created",
    "announcement_revoked",
    "announcement_published",
  ]);
});
