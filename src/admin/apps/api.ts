import { consoleQuery } from "@/core/admin/consoleQuery";
import { decideOnce } from "@/core/admin/decideOnce";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { COUNT_ONLY, changeRows, countOf, readAllRows } from "@/core/backend/rows";

export const contestCountQuery = consoleQuery("apps_hub", ["contest_count"], () =>
  countOf(supabase.from("contests").select("id", COUNT_ONLY)),
);

export const hubCountQuery = (app: "numbers" | "vip" | "letterloom") =>
  consoleQuery("apps_hub", ["hub_count", app], () => unwrap(supabase.rpc("apps_hub_count", { p_app: app })));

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

export const moduleRequestsQuery = consoleQuery("shops", ["module_requests"], readModuleRequests);

export function decideModuleRequest(id: string, approved: boolean) {
  const status = approved ? "active" : "inactive";
  return decideOnce(
    { table: "enterprise_business_modules", id, status },
    changeRows(modules().update({ status }).eq("id", id).select("id")),
  );
}
