import { consoleQuery } from "@/core/admin/consoleQuery";
import { decideOnce } from "@/core/admin/decideOnce";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { COUNT_ONLY, changeRows, countOf, readAllRows } from "@/core/backend/rows";

export const contestCountQuery = consoleQuery(["contest_count"], () =>
  countOf(supabase.from("contests").select("id", COUNT_ONLY)),
);

export const numberCountQuery = consoleQuery(["number_count"], () =>
  countOf(supabase.from("number_marketplace").select("id", COUNT_ONLY)),
);

export const vipCountQuery = consoleQuery(["vip_count"], () =>
  countOf(supabase.from("user_profiles").select("user_id", COUNT_ONLY).neq("vip_level", "none")),
);

export const mailboxCountQuery = consoleQuery(["mailbox_count"], () =>
  unwrap(supabase.rpc("count_gmail_accounts")),
);

const modules = () => supabase.from("enterprise_business_modules");

const readModuleRequests = () =>
  readAllRows(() =>
    modules()
      .select("id, module_type, created_at, user_profiles(display_name, zumi_number)")
      .eq("status", "pending_approval")
      .order("created_at")
      .order("id"),
  );

export type ModuleRequest = Awaited<ReturnType<typeof readModuleRequests>>[number];

export const moduleRequestsQuery = consoleQuery(["module_requests"], readModuleRequests);

export function decideModuleRequest(id: string, approved: boolean) {
  const status = approved ? "active" : "inactive";
  return decideOnce(
    { table: "enterprise_business_modules", id, status },
    changeRows(modules().update({ status }).eq("id", id).select("id")),
  );
}
