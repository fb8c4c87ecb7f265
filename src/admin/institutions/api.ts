/*
 * Reads the institutional KYC applications and records the decision on one of them. Each row keeps
 * its own columns and gains a company, parsed from submitted_data, which is what the panel
 * displays and searches.
 */
import * as z from "zod/mini";
import { consoleQuery } from "@/core/admin/consoleQuery";
import { decideOnce } from "@/core/admin/decideOnce";
import { supabase } from "@/core/backend/client";
import { changeRows, readAllRows } from "@/core/backend/rows";

/**
 * Coercion turns a number such as 12345678 into its text, so a register number submitted as a
 * number still parses. Null and undefined pass through unchanged.
 */
const detail = z.nullish(z.coerce.string());
const companySchema = z.object({
  company_legal_name: detail,
  company_register_number: detail,
  tax_file_number: detail,
  company_legal_address: detail,
  company_registration_doc_url: detail,
});

const applications = () => supabase.from("institutional_kyc_applications");

async function readApplications() {
  // The final sort by id settles ties between rows with equal times, which keeps the order the
  // same from one read to the next.
  const rows = await readAllRows(() =>
    // What is undecided comes first, and of that what has waited longest.
    applications()
      .select()
      .order("reviewed_at", { ascending: false, nullsFirst: true })
      .order("created_at")
      .order("id"),
  );
  // Fields that companySchema does not list are dropped from company but remain in submitted_data.
  return rows.map((row) => ({ ...row, company: companySchema.parse(row.submitted_data) }));
}

export type Application = Awaited<ReturnType<typeof readApplications>>[number];

export const applicationsQuery = consoleQuery("users", ["institutional_kyc"], readApplications);

export function decideApplication(id: string, approved: boolean, notes: string | null) {
  const status = approved ? "approved" : "rejected";
  return decideOnce(
    { table: "institutional_kyc_applications", id, status },
    changeRows(applications().update({ status, notes }).eq("id", id).select("id")),
  );
}
