/*
 * Fills the lists of the platform console with demo rows and draws the PDF licence that one of
 * them refers to. Rows go through sql, but the licence goes to storage through admin, outside the
 * transaction, so a rollback does not remove it. The company object ties the parts together: the
 * drawing prints its name and number, the upload takes its path, and the application stores it
 * whole. The demo users must already have their rows and Zumi numbers.
 */
import { PDFDocument } from "@cantoo/pdf-lib";
import type { SeedContext } from "../context.ts";
import { demoUsers } from "../core.ts";

const { alice, wei, sofia, kenji } = demoUsers;

const company = {
  company_legal_name: "Sato Prize Works Ltd.",
  company_register_number: "0104-01-778899",
  tax_file_number: "T7010401778899",
  company_legal_address: "2-4-1 Shibuya, Tokyo",
  company_registration_doc_url: `${kenji.id}/business-licence.pdf`,
};

async function drawLicence() {
  const document = await PDFDocument.create();
  const page = document.addPage([600, 400]);
  const lines = [
    "Business Licence",
    company.company_legal_name,
    `No. ${company.company_register_number}`,
    "SPECIMEN",
  ];
  // A PDF page is measured from its bottom edge, so y has to fall from line to line: 300, 240,
  // 180, 120.
  for (const [line, text] of lines.entries()) page.drawText(text, { x: 60, y: 300 - line * 60, size: 28 });
  return new Blob([new Uint8Array(await document.save())], { type: "application/pdf" });
}

/** What the console lists, above all the records that no screen of it creates. */
export async function seedPlatformConsole({ sql, admin, settings }: SeedContext) {
  await sql`insert into admin_roles (user_id, tier, scope_module) values (${sofia.id}, 'platform', 'ads')`;
  const password = settings.DEMO_SECONDARY_PASSWORD;
  if (password) await sql`select private.set_secondary_password(${sofia.id}, ${password})`;

  await sql`
    insert into ai_vendors (
      vendor_key, vendor_name, cost_unit, cost_amount_usd, retail_price_self_usd, retail_price_others_min_usd,
      retail_price_others_max_usd, platform_markup_percent, active
    ) values
      ('lumen_text', 'Lumen Text', 'per_1k_tokens', 0.002, 0.004, 0.0028, 0.006, 0.5, true),
      ('prism_images', 'Prism Images', 'per_image', 0.03, 0.04, null, null, 0.35, true)`;

  // The Zumi numbers are read from users, since the database assigns them. A person without a row
  // there would drop out of the join. The ids need their cast because an untyped parameter in a
  // values list counts as text, which does not join with a uuid.
  await sql`
    insert into external_partners (
      partner_user_id, partner_zumi_number, partner_type, partner_display_name, role, business_keys, contact_email
    )
    select user_id, zumi_number, type, name, role, keys::text[], email
    from (values
      (${kenji.id}::uuid, 'institutional', 'Sato Prize Works', 'prize_provider', '{mall_physical}', ${kenji.email}),
      (${alice.id}::uuid, 'individual', ${alice.name}, 'sponsor', '{}', ${alice.email})
    ) partner (user_id, type, name, role, keys, email)
    join users using (user_id)`;

  await sql`
    insert into country_division_owners (country_code, owner_user_id, owner_zumi_number)
    select 'NZ', user_id, zumi_number from users where user_id = ${alice.id}`;

  // With upsert, a repeated seed overwrites the file that an earlier run left in storage; without
  // it, the second upload would fail.
  const { error } = await admin.storage
    .from("kyc-documents")
    .upload(company.company_registration_doc_url, await drawLicence(), { upsert: true });
  // The storage client returns its error instead of throwing it. Without this line the application
  // below would point to a file that is not there.
  if (error) throw error;
  await sql`
    insert into institutional_kyc_applications (user_id, submitted_data) values (${kenji.id}, ${sql.json(company)})`;

  await sql`insert into enterprise_business_modules (enterprise_id, module_type) values (${kenji.id}, 'mall')`;

  await sql`
    insert into kyc_review_queue (trigger_event, user_id, reason)
    values ('high_value_purchase', ${wei.id}, 'A bid far above the account''s history')`;
  // Both addresses come from ranges reserved for documentation, so they belong to no real host.
  await sql`
    insert into anti_abuse_log (event_type, severity, action_taken, user_id, ip, payload) values
      ('rapid_signups', 3, 'blocked', null, '203.0.113.7', '{"accounts": 14, "minutes": 5}'),
      ('repeated_relisting', 1, 'logged', ${wei.id}, '198.51.100.23', '{}')`;

  // The times are set by hand so that one entry falls within the last day and the other before it.
  await sql`
    insert into compliance_log (category, severity, action_taken, entry_point, direction, region, created_at) values
      ('illegal', 2, 'soft_reply', 'group_chat', 'outbound', 'CN', now() - interval '3 hours'),
      ('political', 2, 'soft_reply', 'direct_chat', 'outbound', 'CN', now() - interval '2 days')`;
  await sql`select private.reconcile_ledger(24, 100, 'manual', false)`;
}
