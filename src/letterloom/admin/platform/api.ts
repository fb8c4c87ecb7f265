import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export type ConfigRow = Awaited<ReturnType<typeof readConfig>>[number];

export const isPlatformAdminQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ["is_platform_admin", userId],
    queryFn: () => (userId ? unwrap(supabase.rpc("is_platform_admin", { _user_id: userId })) : false),
    // A revoked grant must not open the page from the cache.
    gcTime: 0,
  });

const readConfig = () =>
  unwrap(
    supabase
      .from("admin_config")
      .select("key, value_num, description_cn, description_en, unit")
      .eq("category", "letterloom")
      .order("key"),
  );

export const letterloomConfigQuery = queryOptions({
  queryKey: ["letterloom", "config"],
  queryFn: readConfig,
  gcTime: 0,
});
