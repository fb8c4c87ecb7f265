/*
 * Checks what an enterprise's administrator can read about it and which module requests the
 * database accepts from them. The first test gives two administrators the same kinds of rows and
 * lets only one of them step up, so a difference in the answers comes from the session or the
 * enterprise and not from absent data.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { auditedEvents } from "../../../local-backend/testing/features/admins.ts";
import { makeEnterprise } from "../../../local-backend/testing/features/organizations.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

test("an administrator who has stepped up reads what their console shows of their enterprise, and of no other", async () => {
  const [admin, waiting] = await Promise.all([createUser(), createUser()]);
  await Promise.all([makeEnterprise(admin), makeEnterprise(waiting, { steppedUp: false })]);
  for (const { id } of [admin, waiting]) {
    await sql`insert into institutional_kyc_applications (user_id, status) values (${id}, 'rejected')`;
    await sql`insert into enterprise_business_modules (enterprise_id, module_type, status) values (${id}, 'mall', 'active')`;
  }
  // The first user is the one who asks, the second the one whose enterprise is asked about. Only
  // the two procedures take that id. The table reads depend on the asker alone, which is why the
  // modules stay the same when admin asks about waiting.
  const seenBy = async ({ client }: TestUser, { id: p_enterprise_id }: TestUser) =>
    (
      await Promise.all([
        client.rpc("enterprise_partners", { p_enterprise_id }).select("partner_zumi_number"),
        client.rpc("enterprise_kyc_status", { p_enterprise_id }),
        client.from("enterprise_business_modules").select("enterprise_id"),
        // They hold the operators' notes.
        client.from("external_partners").select("notes"),
        client.from("institutional_kyc_applications").select("notes"),
      ])
    ).map(({ data }) => data);

  const modules = [{ enterprise_id: admin.id }];
  expect(await seenBy(admin, admin)).toEqual([
    [{ partner_zumi_number: admin.zumiNumber }],
    "rejected",
    modules,
    [],
    [],
  ]);
  expect(await seenBy(admin, waiting)).toEqual([[], null, modules, [], []]);
  expect(await seenBy(waiting, waiting)).toEqual([[], null, [], [], []]);
});

test("a module is only requested: for one's own enterprise, once at a time, and with an audit row", async () => {
  const [admin, other] = await Promise.all([createUser(), createUser()]);
  await makeEnterprise(admin);
  const modules = () => admin.client.from("enterprise_business_modules");
  const request = async (change = {}) =>
    (await modules().insert({ enterprise_id: admin.id, module_type: "flight", ...change })).error?.code ??
    "ok";

  // The order matters: the fourth request repeats the third while that one is still open. 42501 is
  // PostgreSQL's code for a missing privilege and 23505 the one for a broken unique constraint.
  expect([
    await request({ status: "active" }),
    await request({ enterprise_id: other.id }),
    await request(),
    await request(),
  ]).toEqual(["42501", "42501", "ok", "23505"]);
  expect((await modules().update({ status: "active" }).eq("enterprise_id", admin.id).select()).data).toEqual(
    [],
  );
  expect(await auditedEvents(admin)).toEqual(["enterprise_business_module.submit"]);

  // A request that was turned down no longer blocks a new one for the same module.
  await sql`update enterprise_business_modules set status = 'inactive' where enterprise_id = ${admin.id}`;
  expect(await request()).toBe("ok");
});
