import { consoleQuery } from "@/core/admin/consoleQuery";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { containing, readAllRows } from "@/core/backend/rows";
import { defineDeed } from "@/core/deeds/defineDeed";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";
import { deleteRecord } from "../panelKit/data/deleteRecord";

/** A search shows no more at once. */
const MOST_ORGANIZATIONS = 30;

const partners = () => supabase.from("external_partners");

/** What can be changed after the registration. */
export type PartnerTerms = Pick<
  Row<"external_partners">,
  "role" | "organization_id" | "business_keys" | "contact_email" | "contact_phone" | "notes"
>;

export type NewPartner = PartnerTerms &
  Pick<
    Row<"external_partners">,
    "partner_user_id" | "partner_zumi_number" | "partner_display_name" | "partner_type"
  >;

async function readPartners() {
  const [rows, figures] = await Promise.all([
    readAllRows(() =>
      partners()
        .select("*, organization:organizations(id, org_name)")
        // One that was deactivated has no partners any more.
        .is("organization.deactivated_at", null)
        .order("created_at", { ascending: false })
        .order("id"),
    ),
    readAllRows(() => supabase.rpc("partner_figures")),
  ]);
  const figuresOf = new Map(figures.map((each) => [each.user_id, each]));
  return rows.map((row) => ({ ...row, figures: figuresOf.get(row.partner_user_id) }));
}

export type Partner = Awaited<ReturnType<typeof readPartners>>[number];
export type Organization = Pick<Row<"organizations">, "id" | "org_name">;

export const partnersQuery = consoleQuery("*", ["partners"], readPartners);

/** The businesses whose splits a partner can be linked to. */
export const businessKeysQuery = consoleQuery("*", ["partner_links"], async () => {
  const rules = await readAllRows(() =>
    supabase.from("business_revenue_splits").select("business_key").eq("active", true).order("business_key"),
  );
  return rules.map((rule) => rule.business_key);
});

/** Those that a partner can be linked to, of which there may be thousands. */
export const organizationsQuery = (search: string) =>
  consoleQuery("*", ["partner_organizations", search], () =>
    unwrap(
      supabase
        .from("organizations")
        .select("id, org_name")
        .is("deactivated_at", null)
        .ilike("org_name", containing(search))
        .order("org_name")
        .order("id")
        .limit(MOST_ORGANIZATIONS),
    ),
  );

export const newPartner = defineDeed("partner", () => ({
  act: (partner: NewPartner, id) => unwrap(partners().insert({ ...partner, id })),
}));

export const changePartner = (id: string, edits: Edits<PartnerTerms & { active: boolean }>) =>
  saveEdits("external_partners", { id }, edits);

export const deletePartner = (id: string) => deleteRecord("external_partners", { id });
