import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export const newestReportQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ["letterloom", "report", userId],
    queryFn: () =>
      userId
        ? unwrap(
            supabase
              .from("email_health_metrics")
              .select()
              .eq("user_id", userId)
              .order("week_start", { ascending: false })
              .limit(1)
              .maybeSingle(),
          )
        : null,
  });
