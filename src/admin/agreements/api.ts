import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export const enabledAgreementsQuery = queryOptions({
  queryKey: ["agreements", "enabled"],
  queryFn: () =>
    unwrap(
      supabase
        .from("legal_agreements")
        .select("id, agreement_key, title, version, language, content")
        .eq("enabled", true)
        .order("agreement_key")
        .order("language"),
    ),
});

export const acceptancesQuery = (userId: string) =>
  queryOptions({
    queryKey: ["agreements", "accepted", userId],
    queryFn: () =>
      unwrap(
        supabase
          .from("user_agreement_acceptances")
          .select("agreement_key, version, language, accepted_at")
          .eq("user_id", userId)
          .order("accepted_at", { ascending: false }),
      ),
  });
