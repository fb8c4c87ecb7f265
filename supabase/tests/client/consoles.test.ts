import "./device.ts";
import { expect, test, vi } from "vitest";
import { decideApplication } from "@/admin/institutions/api";
import { reviewsQuery } from "@/admin/numberAssets/api";
import { requireAccount } from "@/admin/panelKit/data/api";
import { partnersQuery } from "@/admin/partners/api";
import { supabase } from "@/core/backend/client";
import { queryClient } from "@/core/backend/queryClient";
import { readAllRows } from "@/core/backend/rows";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";

test("a console's list is read past the limit of one reply, each row once", async () => {
  const { id, client } = await createOperator();
  await sql`
    insert into kyc_review_queue (user_id, trigger_event, reason)
    select ${id}, 'test', '' from generate_series(1, 2001)`;

  const rows = await readAllRows(() =>
    client.from("kyc_review_queue").select("id").eq("user_id", id).order("id"),
  );
  expect([rows.length, new Set(rows.map((row) => row.id)).size]).toEqual([2001, 2001]);
});

test("neither older documents bury a frozen wallet's review, nor newer verdicts one that was escalated", async () => {
  const operator = await createOperator();
  await supabase.auth.setSession(operator.session);
  await sql`
    insert into kyc_documents (user_id, doc_type, storage_path, status)
    values (${operator.id}, 'passport', ${crypto.randomUUID()}, 'manual_review')`;
  await sql`
    insert into kyc_review_queue (user_id, trigger_event, reason, status, resolved_at) values
      (${operator.id}, 'payment_disputed', '', 'pending', null),
      (${operator.id}, 'escalated', '', 'escalated', now() - interval '1 day'),
      (${operator.id}, 'decided', '', 'approved', now())`;

  const reviews = await queryClient.fetchQuery(reviewsQuery);
  expect(reviews.filter((row) => row.user_id === operator.id).map((row) => row.trigger_event)).toEqual([
    "payment_disputed",
    "identity_document",
    "escalated",
    "decided",
  ]);
});

test("a number is looked up with the right to, or else not said to be unknown", async () => {
  const operator = await createOperator();
  await supabase.auth.setSession(operator.session);
  const lookUp = () => requireAccount("users", operator.zumiNumber).then(({ user_id }) => user_id);
  expect(await lookUp()).toBe(operator.id);
  await sql`update admin_sessions set revoked_at = now() where user_id = ${operator.id}`;
  await expect(lookUp()).rejects.toMatchObject({ code: "no_session" });
});

test("a partner stays when their organisation is deactivated, and no longer belongs to it", async () => {
  const operator = await createOperator();
  await supabase.auth.setSession(operator.session);
  const [{ id }] = await sql<[{ id: string }]>`
    insert into organizations (org_name, country_code, owner_user_id, deactivated_at)
    values ('Closed', 'SG', ${operator.id}, now()) returning id`;
  await sql`
    insert into external_partners (
      partner_user_id, partner_zumi_number, partner_type, partner_display_name, role, organization_id
    ) values (${operator.id}, ${operator.zumiNumber}, 'individual', 'P', 'sponsor', ${id})`;

  const partners = await queryClient.fetchQuery(partnersQuery);
  expect(partners.find((row) => row.partner_user_id === operator.id)).toMatchObject({ organization: null });
});

test("a decision whose reply was lost is a success when it is repeated, and no colleague's", async () => {
  const operator = await createOperator();
  await supabase.auth.setSession(operator.session);
  const [{ id }] = await sql<[{ id: string }]>`
    insert into institutional_kyc_applications (user_id) values (${operator.id}) returning id`;

  const send = globalThis.fetch;
  const badConnection = vi.spyOn(globalThis, "fetch").mockImplementation(async (...request) => {
    await send(...request);
    throw new TypeError("Failed to fetch");
  });
  await expect(decideApplication(id, true, null)).rejects.toMatchObject({ code: "NETWORK_ERROR" });
  badConnection.mockRestore();

  await decideApplication(id, true, null);
  await expect(decideApplication(id, false, null)).rejects.toMatchObject({ code: "already_approved" });
});
