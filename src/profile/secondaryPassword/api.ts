/*
 * Tells whether an account has a secondary password, and sets or changes it through a backend
 * call. Both sides share one key prefix, by which a change has the answer read again.
 */
import { queryOptions } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";

const SECONDARY_PASSWORD_QUERY_KEY = ["has_secondary_password"];

export const hasSecondaryPasswordQuery = (userId: string | null) =>
  queryOptions({
    queryKey: [...SECONDARY_PASSWORD_QUERY_KEY, userId],
    async queryFn() {
      if (!userId) return false;
      const rows = await unwrap(supabase.from("admin_secondary_passwords").select("user_id"));
      return rows.length > 0;
    },
    staleTime: 30_000,
  });

export async function changeSecondaryPassword({ current, next }: { current: string; next: string }) {
  await unwrap(callApi("admin-password-change", { old_password: current, new_password: next }));
  // Not awaited, so the change counts as done, and the dialog can close, before the answer has
  // been reloaded.
  void reloadQueries(SECONDARY_PASSWORD_QUERY_KEY);
}
