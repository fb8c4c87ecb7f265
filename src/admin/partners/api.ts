import { consoleQuery } from "@/core/admin/consoleQuery";
import { type NewRow, type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows, readAllRows } from "@/core/backend/rows";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";

const partners = () => supabase.from("external_partners");

/** What can be changed after the registration. */
export type PartnerTerms = Pick<
  Row<"external_partners">,
  "role" | "organization_id" | "business_keys" | "contact_email" | "contact_phone" | "notes"
>;

async function readPartners() {
  const [rows, figures] = await Promise.all([
    readAllRows(() => partners().select().order("created_at", { ascending: false }).order("id")),
    readAllRows(() => supabase.rpc("partner_figures")),
  ]);
  const figuresOf = new Map(figures.map((each) => [each.user_id, each]));
  return rows.map((row) => ({ ...row, figures: figuresOf.get(row.partner_user_id) }));
}

export type Partner = Awaited<ReturnType<typeof readPartners>>[number];

export const partnersQuery = consoleQuery(["partners"], readPartners);

async function readLinkChoices() {
  const [organizations, rules] = await Promise.all([
    readAllRows(() =>
      supabase
        .from("organizations")
        .select("id, org_name")
        .is("deactivated_at", null)
        .order("org_name")
        .order("id"),
    ),
    readAllRows(() =>
      supabase
        .from("business_revenue_splits")
        .select("business_key")
        .eq("active", true)
        .order("business_key"),
    ),
  ]);
  return { organizations, businessKeys: rules.map((rule) => rule.business_key) };
}

/** What a partner can be linked to. */
export type LinkChoices = Awaited<ReturnType<typeof readLinkChoices>>;

export const linkChoicesQuery = consoleQuery(["partner_links"], readLinkChoices);

export const createPartner = (partner: NewRow<"external_partners">) => unwrap(partners().insert(partner));

export const changePartner = (id: string, edits: Edits<PartnerTerms & { active: boolean }>) =>
  saveEdits("external_partners", { id }, edits);

export const deletePartner = (id: string) => changeRows(partners().delete().eq("id", id).select("id"));
