import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { COUNT_ONLY, countOf, readAllRows } from "@/core/backend/rows";
import { enterpriseQuery } from "../enterprise/api";

const ownCountQuery = (queryKey: unknown[], count: () => Promise<number>) =>
  queryOptions({ queryKey, queryFn: count, gcTime: 0 });

export const heldNumberCountQuery = (userId: string) =>
  ownCountQuery(["held-number-count", userId], () =>
    countOf(supabase.from("number_marketplace").select("id", COUNT_ONLY).eq("holder_user_id", userId)),
  );

export const mailThreadCountQuery = (userId: string) =>
  ownCountQuery(["mail-thread-count", userId], () =>
    countOf(supabase.from("email_threads").select("id", COUNT_ONLY).eq("user_id", userId)),
  );

export const personalKycQuery = (userId: string) =>
  queryOptions({
    queryKey: ["personal-kyc-status", userId],
    async queryFn() {
      const profile = await unwrap(
        supabase.from("user_profiles").select("kyc_status").eq("user_id", userId).maybeSingle(),
      );
      return profile?.kyc_status ?? "";
    },
  });

export const enterpriseKycQuery = (enterpriseId: string) =>
  enterpriseQuery(
    "enterprise_kyc",
    enterpriseId,
    async () =>
      (await unwrap(supabase.rpc("enterprise_kyc_status", { p_enterprise_id: enterpriseId }))) ?? "",
  );

export const liveAnnouncementsQuery = (enterpriseId: string) =>
  enterpriseQuery("live_announcements", enterpriseId, () =>
    readAllRows(() =>
      supabase
        .from("platform_announcements")
        .select("id, title, body, severity, starts_at")
        .eq("status", "live")
        .order("starts_at", { ascending: false, nullsFirst: false })
        .order("id"),
    ),
  );

const readPartners = (enterpriseId: string) =>
  readAllRows(() => supabase.rpc("enterprise_partners", { p_enterprise_id: enterpriseId }));

export const enterprisePartnersQuery = (enterpriseId: string) =>
  enterpriseQuery("enterprise_partners", enterpriseId, () => readPartners(enterpriseId));

const readAllSplits = () =>
  readAllRows(() =>
    supabase
      .from("business_revenue_splits")
      .select("business_key, ecosystem_ratio, split_config, description, active")
      .order("business_key"),
  );

export const enterpriseSplitsQuery = (enterpriseId: string) =>
  enterpriseQuery("enterprise_splits", enterpriseId, async () => {
    const [partners, splits] = await Promise.all([readPartners(enterpriseId), readAllSplits()]);
    const keys = new Set(partners.flatMap((partner) => partner.business_keys));
    return splits.filter(({ business_key }) => keys.has(business_key));
  });
