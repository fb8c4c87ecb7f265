/*
 * Checks the decisions that an operator takes and the figures they read about a partner. Rows are
 * mostly prepared with sql, the operator then acts through their own client or a server function,
 * and the result is read back from the reply, the tables and the audit events. The audit lists are
 * compared whole, which works because each test makes its own operator.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { auditedEvents, createOperator } from "../../../local-backend/testing/features/admins.ts";
import { nominate } from "../../../local-backend/testing/features/circles.ts";
import { createUserWithQuon, sendQuon } from "../../../local-backend/testing/features/money.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

type Id = [{ id: string }];

test.each([
  ["approved", "verified"],
  ["rejected", "unverified"],
])("an institution that is %s is left %s, and not decided again", async (status, kyc_status) => {
  const [operator, applicant] = await Promise.all([createOperator(), createUser()]);
  const [{ id }] =
    await sql<Id>`insert into institutional_kyc_applications (user_id) values (${applicant.id}) returning id`;
  // The update sends only a status, so a reviewed_by that holds the operator's id was filled in by
  // the database.
  const decide = async (verdict: string) =>
    (
      await operator.client
        .from("institutional_kyc_applications")
        .update({ status: verdict })
        .eq("id", id)
        .select("reviewed_by")
    ).data;

  // The awaits in the array run in order, so the second verdict meets a decided application. After
  // "rejected" it is a different verdict, and still it changes no row.
  expect([await decide(status), await decide("approved")]).toEqual([[{ reviewed_by: operator.id }], []]);
  expect(await sql`select kyc_status from users where user_id = ${applicant.id}`).toEqual([{ kyc_status }]);
  expect(await auditedEvents(operator)).toEqual([`institutional_kyc_${status}`]);
});

test("a request for a module and a review are each decided once", async () => {
  const [operator, user] = await Promise.all([createOperator(), createUser()]);
  await sql`insert into enterprise_business_modules (enterprise_id, module_type) values (${user.id}, 'flight')`;
  await sql`insert into kyc_review_queue (user_id, trigger_event, reason) values (${user.id}, 'test', '')`;
  const decideModule = async (status: string) =>
    (
      await operator.client
        .from("enterprise_business_modules")
        .update({ status })
        .eq("enterprise_id", user.id)
        .select("status")
    ).data;
  const decideReview = async (status: string) =>
    (
      await operator.client
        .from("kyc_review_queue")
        .update({ status })
        .eq("user_id", user.id)
        .select("reviewer_id")
    ).data;

  expect([await decideModule("inactive"), await decideModule("active")]).toEqual([
    [{ status: "inactive" }],
    [],
  ]);
  expect([await decideReview("escalated"), await decideReview("approved")]).toEqual([
    [{ reviewer_id: operator.id }],
    [],
  ]);
  // Only the module's decision appears here, under "reject" for the status "inactive". The
  // review's decision adds nothing to this list.
  expect(await auditedEvents(operator)).toEqual(["enterprise_business_module.reject"]);
});

test("of two decisions at once one counts, and it uses the head's quota", async () => {
  const [operator, head, nominee] = await Promise.all([createOperator(), createUser(), createUser()]);
  const call = async (name: string, body?: object) => (await callFunction(operator.client, name, body)).body;
  const nomination_id = await nominate(head, nominee);
  // The nomination is marked as a country head's, for level v1, before the nominator is appointed
  // below. The approval therefore comes first and is still counted in the head's quota later.
  await sql`update vip_nominations set nominator_role = 'country_head', target_level = 'v1' where id = ${nomination_id}`;

  const replies = await Promise.all(
    [1, 2].map(() => call("vip-nomination-approve", { nomination_id, action: "approve" })),
  );
  // Either call may win. Sorting makes the comparison independent of that, because sort puts
  // undefined after every string.
  expect(replies.map(({ error }) => error).sort()).toEqual(["already_decided", undefined]);
  expect(
    await sql`select benefits_active, expires_at > now() as running from vip_nominations where id = ${nomination_id}`,
  ).toEqual([{ benefits_active: true, running: true }]);

  const appoint = () => call("country-head-appoint", { user_id: head.id, country_code: "qz" });
  expect([(await appoint()).error, (await appoint()).error]).toEqual([undefined, "already_head"]);
  const listed = (await call("country-head-list")).heads.find(
    ({ user_id }: { user_id: string }) => user_id === head.id,
  );
  // The code was sent as "qz" and is listed in capitals. The approval of one v1 nomination uses
  // v1_quota_used and leaves v_quota_used at 0.
  expect(listed).toMatchObject({ country_code: "QZ", v_quota_used: 0, v1_quota_used: 1 });
  const revoke = () => call("country-head-revoke", { id: listed.id });
  // A second revocation is answered without an error, unlike a second appointment, but the audit
  // list below holds just one "country_head_revoked".
  expect([(await revoke()).error, (await revoke()).error]).toEqual([undefined, undefined]);
  expect(await auditedEvents(operator)).toEqual([
    "vip_nomination_approved",
    "country_head_appointed",
    "country_head_revoked",
  ]);
});

test("a partner's figures count an approval for good, and recent transfers apart", async () => {
  const [operator, partner, payer] = await Promise.all([
    createOperator(),
    createUser(),
    createUserWithQuon(10),
  ]);
  await operator.client
    .from("external_partners")
    .insert({
      partner_user_id: partner.id,
      partner_zumi_number: partner.zumiNumber,
      partner_type: "individual",
      partner_display_name: "P",
      role: "sponsor",
    })
    .throwOnError();
  // The rejection is inserted after the approval, so the "approved" expected below shows that the
  // latest application does not decide the figure.
  for (const status of ["approved", "rejected"]) {
    await sql`insert into institutional_kyc_applications (user_id, status) values (${partner.id}, ${status})`;
  }
  await sendQuon("direct", payer, partner, 2);
  const old = await sendQuon("direct", payer, partner, 3);
  // At 31 days old the transfer of 3 falls just outside the 30-day window. The total is 2 + 3 = 5,
  // and the recent inflow is the remaining 2.
  await sql`update wallet_transfers set created_at = now() - interval '31 days' where id = ${old}`;

  const { data } = await operator.client.rpc("partner_figures").eq("user_id", partner.id);
  expect(data).toEqual([{ user_id: partner.id, kyc_status: "approved", inflow_total: 5, inflow_30_days: 2 }]);
});
