/*
 * Checks who counts as an operator and how far the grant of each module reaches. The first test
 * takes users who lack one part of what is needed through server functions, procedures, tables and
 * direct writes, and expects the same refusal throughout. The second gives one operator per module
 * and maps what each can open. The last two cover the list of delegates and the limits on editing
 * a parameter in place.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import {
  createOperator,
  grantAdminRole,
  openAdminSession,
} from "../../../local-backend/testing/features/admins.ts";
import { createUserWithQuon } from "../../../local-backend/testing/features/money.ts";
import { stockNumber, unissuedNumber } from "../../../local-backend/testing/features/numbers.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { Constants } from "../../database.types.ts";

/**
 * A random id that belongs to no row, for calls that need an id but must not touch anything real.
 */
const NOBODY = randomUUID();

/**
 * Each function is paired with a body to send, because the expected answer is about the caller and
 * not about a missing argument.
 */
const SERVER_FUNCTIONS = {
  "admin-list-delegates": {},
  "ledger-reconcile": { dry_run: true },
  "ledger-backfill-scan": { mode: "scan" },
  "vip-manual-grant": { zumi_number: "1", target_level: "v" },
  "vip-nomination-approve": { nomination_id: NOBODY, action: "approve" },
  "country-head-list": {},
  "country-head-appoint": { user_id: NOBODY, country_code: "QZ" },
  "country-head-revoke": { id: NOBODY },
  "announcement-publish": { id: NOBODY, publish: true },
  "announcement-revoke": { id: NOBODY },
};

/** The seed gives each of them a row. */
const TABLES = [
  "ai_vendors",
  "external_partners",
  "country_division_owners",
  "institutional_kyc_applications",
  "enterprise_business_modules",
  "kyc_review_queue",
  "anti_abuse_log",
  "compliance_keywords",
  "compliance_responses",
] as const;

const PAST = "2020-01-01";

// Both a grant and a session are needed. A key left out of a row means that the step is skipped,
// and the refusal tells which part failed: a user without a valid session gets "no_session" even
// with a grant, while one with a session but no fitting grant gets "not_platform_admin".
test.each([
  { has: "only a grant", grant: {}, refusal: "no_session" },
  { has: "an expired session", grant: {}, session: { expires_at: PAST }, refusal: "no_session" },
  { has: "only a session", session: {}, refusal: "not_platform_admin" },
  { has: "a revoked grant", grant: { revoked_at: PAST }, session: {}, refusal: "not_platform_admin" },
  {
    has: "a grant for another module",
    grant: { scope_module: "kill_switch" as const },
    session: {},
    refusal: "not_platform_admin",
  },
  { has: "an enterprise's grant", grant: { tier: "enterprise" }, session: {}, refusal: "not_platform_admin" },
])("a user with $has reads and changes nothing", async ({ grant, session, refusal }) => {
  // The balance of 5 is more than the 1 QUON payout tried below.
  const user = await createUserWithQuon(5);
  if (grant) await grantAdminRole(user, grant);
  if (session) await openAdminSession(user, session);
  const { client } = user;

  for (const [name, body] of Object.entries(SERVER_FUNCTIONS)) {
    // The name is passed as the message, so a failure in the loop says which function answered
    // differently.
    expect((await callFunction(client, name, body)).body.error, name).toBe(refusal);
  }
  const procedures = await Promise.all([
    client.rpc("agreement_acceptance_counts"),
    client.rpc("switch_agreement", { p_id: user.id, p_enabled: false }),
    client.rpc("apps_hub_count", { p_app: "vip" }),
    client.rpc("partner_figures"),
    client.rpc("save_profit_ratios", { p_ratios: {}, p_read: {} }),
    client.rpc("sell_reserved_number", { p_number: await stockNumber(null) }),
    client.rpc("start_number_auction", {
      p_number: unissuedNumber(),
      p_price: 1,
      p_hours: 1,
      p_judicial: true,
    }),
    client.rpc("settle_business_payout", {
      p_admin_user_id: user.id,
      p_recipient_user_id: user.id,
      p_recipient_role: "other",
      p_amount_quon: 1,
      p_currency: "QUON",
      p_payment_method: "paypal",
      p_idempotency_key: "k",
    }),
  ]);
  // The set must shrink to the one refusal. A procedure that went through would add undefined to
  // it, and one that failed for another reason would add its own message.
  expect(new Set(procedures.map(({ error }) => error?.message))).toEqual(new Set([refusal]));

  // A refused read is an empty list and not an error, so this proves something only while the
  // tables have rows.
  for (const table of TABLES) expect((await client.from(table).select()).data, table).toEqual([]);

  const inserts = await Promise.all([
    client.from("ai_vendors").insert({ vendor_key: user.id, vendor_name: "Mine" }),
    client.from("compliance_keywords").insert({ category: "illegal", keyword: user.id }),
    client.from("user_trade_freezes").insert({ user_id: user.id, reason: "", is_permanent: true }),
    client
      .from("country_division_owners")
      .insert({ country_code: "QA", owner_user_id: user.id, owner_zumi_number: user.zumiNumber }),
  ]);
  // Unlike a read, an insert that breaks a row rule fails with an error, so here the codes are
  // compared.
  expect(new Set(inserts.map(({ error }) => error?.code))).toEqual(new Set(["42501"]));

  // Everyone reads these rows, so only the rule for writing keeps them.
  const updates = await Promise.all([
    client.from("number_tiers").update({ supports_quon: true }).eq("tier_level", 1).select(),
    client.from("number_auctions").update({ status: "cancelled" }).eq("status", "active").select(),
    client.from("admin_config").update({ value_num: 0.3 }).eq("key", "profit.b_circle").select(),
    client.from("business_revenue_splits").update({ active: true }).eq("active", true).select(),
  ]);
  // An update skips the rows it may not write and reports no error. The empty lists are the only
  // sign that nothing was changed.
  expect(updates.map(({ data }) => data)).toEqual(updates.map(() => []));
});

test("the operator of a module sees and changes what its tabs show, and nothing else", async () => {
  // The modules come from the database's generated enum, so one that is added there is tried here
  // without a change to the test.
  const modules = Constants.public.Enums.admin_module.filter((module) => module !== "*");
  const seen = Object.fromEntries(
    await Promise.all(
      modules.map(async (module) => {
        // Every module gets an operator of its own, so that no one's grants add up.
        const { client } = await createOperator({ scope_module: module });
        const reads = TABLES.map(async (table) => {
          // One row is enough to count the table as readable, and a table without any is dropped
          // by the flat below.
          const { data } = await client.from(table).select().limit(1);
          return data?.length ? [table] : [];
        });
        // This call succeeds for the ads operator and so really writes the setting, which other
        // tests share.
        const change = { key: "ads.click.dwell_seconds", new_value: 15, change_reason: "as it was" };
        const { body } = await callFunction(client, "admin-config-update", change);
        return [module, [...(await Promise.all(reads)).flat(), ...(body.ok ? [change.key] : [])]] as const;
      }),
    ),
  );
  // Modules that open nothing are filtered out first, so the comparison also says that every
  // module not named here opens none of these things. No single module opens ai_vendors or
  // external_partners.
  expect(Object.fromEntries(Object.entries(seen).filter(([, things]) => things.length))).toEqual({
    ads: ["ads.click.dwell_seconds"],
    content_moderation: ["compliance_keywords", "compliance_responses"],
    profit_split: ["country_division_owners"],
    shops: ["enterprise_business_modules"],
    users: ["institutional_kyc_applications", "kyc_review_queue", "anti_abuse_log"],
  });
});

test("the delegates are the platform grants that have not been revoked", async () => {
  const [operator, former] = await Promise.all([createOperator(), createUser()]);
  await grantAdminRole(former, { revoked_at: new Date().toISOString() });
  const { body } = await callFunction(operator.client, "admin-list-delegates");
  // Other tests may have made operators too, so the list is searched for a matching row and not
  // compared whole.
  expect(body.rows).toContainEqual(
    expect.objectContaining({ email: operator.email, zumi_number: operator.zumiNumber }),
  );
  expect(body.rows).not.toContainEqual(expect.objectContaining({ user_id: former.id }));
});

test("a parameter that is edited in place keeps to its range and is audited", async () => {
  // A random key gives the test a parameter of its own, and lets the audit rows be found by it.
  const [operator, key] = [await createOperator(), `valuation.${randomUUID()}`];
  await sql`insert into admin_config (key, category, value_type, value_num, max_value) values (${key}, 'test', 'number', 1, 5)`;
  const refusalOf = async (value_num: number | null) =>
    (await operator.client.from("admin_config").update({ value_num }).eq("key", key)).error?.message;

  // The maximum itself is allowed: with a limit of 5, 6 is out of range and 5 is accepted. Null is
  // refused because the parameter's type is a number.
  expect([await refusalOf(6), await refusalOf(null), await refusalOf(5)]).toEqual([
    "out_of_range",
    "wrong_type",
    undefined,
  ]);
  // The two refused edits leave no audit row. The only one goes from the starting 1 to the
  // accepted 5.
  expect(
    await sql`select before_value, after_value from admin_audit_logs where resource_id = ${key}`,
  ).toEqual([{ before_value: 1, after_value: 5 }]);
});
