/*
 * Checks that admin-config-update stores and audits a valid change, and that a refused one leaves
 * setting and log as they were. Each case inserts a setting under a random key, calls the function
 * as a prepared user, then reads both tables by SQL. The key also finds the audit rows, so cases
 * do not mix.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import {
  grantAdminRole,
  makePlatformAdmin,
  openAdminSession,
} from "../../../local-backend/testing/features/admins.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

const NUMBER = { value_type: "number", value_num: 5, min_value: 1, max_value: 10 };

async function createSetting(columns: object) {
  const key = `test.${randomUUID()}`;
  await sql`insert into admin_config ${sql({ key, category: "test", ...columns })}`;
  return key;
}

/**
 * The reason comes first so that a case can override it through the body.
 */
const update = (user: TestUser, body: object) =>
  callFunction(user.client, "admin-config-update", { change_reason: "ops review", ...body });
const auditOf = (key: string) =>
  sql`select user_id, before_value, after_value, reason from admin_audit_logs where resource_id = ${key}`;
const stored = async (key: string) => (await sql`select * from admin_config where key = ${key}`)[0];

// Each row gives the setting, the new value, the old value and the columns expected afterwards.
// Ten equals the maximum and is allowed; SQL returns it as the string "10". Booleans live in
// value_text, and a json setting without a value reads as null.
test.each([
  [NUMBER, 10, 5, { value_num: "10" }],
  [{ value_type: "text", value_text: "old" }, "", "old", { value_text: "" }],
  [{ value_type: "boolean", value_text: "true" }, false, true, { value_text: "false" }],
  [{ value_type: "json" }, { caps: [1] }, null, { value_json: { caps: [1] } }],
])("a change of %o is stored and audited", async (columns, new_value, old_value, row) => {
  const [admin, key] = await Promise.all([createUser(), createSetting(columns)]);
  await makePlatformAdmin(admin);

  // The value the user last saw must go along: it has to match the stored one, or the change is
  // refused as changed_meanwhile.
  const { body } = await update(admin, { key, new_value, read_value: old_value });
  expect(body).toEqual({ ok: true, old_value, new_value });
  expect(await stored(key)).toMatchObject(row);
  expect(await auditOf(key)).toEqual([
    { user_id: admin.id, before_value: old_value, after_value: new_value, reason: "ops review" },
  ]);
});

// Each row gives the error, how the user is prepared, extra columns and changes to the request.
// The limits run from 1 to 10, so 10.5 and 0 fall just outside either end.
test.each([
  ["no_session", grantAdminRole, {}, {}],
  ["not_platform_admin", openAdminSession, {}, {}],
  ["reason_required", makePlatformAdmin, {}, { change_reason: "      " }],
  ["unknown_key", makePlatformAdmin, {}, { key: "no.such.key" }],
  ["needs_dual_sig", makePlatformAdmin, { needs_dual_sig: true }, {}],
  ["wrong_type", makePlatformAdmin, {}, { new_value: "seven" }],
  ["wrong_type", makePlatformAdmin, {}, { new_value: null }],
  ["out_of_range", makePlatformAdmin, {}, { new_value: 10.5 }],
  ["out_of_range", makePlatformAdmin, {}, { new_value: 0 }],
  ["changed_meanwhile", makePlatformAdmin, {}, { read_value: 4 }],
])("%s comes as an ordinary reply and changes nothing", async (error, prepare, columns, body) => {
  const [user, key] = await Promise.all([createUser(), createSetting({ ...NUMBER, ...columns })]);
  await prepare(user);

  // Seven is valid for this setting, so each case fails for its own reason alone. The body is
  // spread last and can replace even the key.
  expect(await update(user, { key, new_value: 7, ...body })).toMatchObject({
    status: 200,
    body: { ok: false, error },
  });
  expect(await stored(key)).toMatchObject({ value_num: "5" });
  expect(await auditOf(key)).toEqual([]);
});
