import * as z from "zod/mini";
import { consoleQuery } from "@/core/admin/consoleQuery";
import { decideOnce } from "@/core/admin/decideOnce";
import { callApi } from "@/core/backend/callApi";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { containing, ROWS_PER_REPLY, readAllRows } from "@/core/backend/rows";
import { defineDeed } from "@/core/deeds/defineDeed";
import type { VipLevel } from "@/core/identity/vipLevels";

export type Nomination = Row<"vip_nominations">;

export const nominationsQuery = consoleQuery("vip_nominations", ["vip_nominations"], () =>
  readAllRows(() =>
    supabase.from("vip_nominations").select().eq("status", "pending").order("created_at").order("id"),
  ),
);

export const approveNomination = (nomination_id: string) =>
  decideOnce(
    { table: "vip_nominations", id: nomination_id, status: "approved" },
    unwrap(callApi("vip-nomination-approve", { nomination_id, action: "approve" })),
  );

export const rejectNomination = (nomination_id: string, reject_reason: string) =>
  decideOnce(
    { table: "vip_nominations", id: nomination_id, status: "rejected" },
    unwrap(callApi("vip-nomination-approve", { nomination_id, action: "reject", reject_reason })),
  );

const levelChangeSchema = z.object({ user_id: z.string(), from_level: z.string(), to_level: z.string() });

export type LevelChange = z.infer<typeof levelChangeSchema>;

interface LevelGrant extends Record<"number" | "country" | "reason", string> {
  level: VipLevel;
}

export const levelGrant = defineDeed("vip-grant", () => ({
  act({ number, level, country, reason }: LevelGrant, idempotency_key) {
    const body = {
      zumi_number: number,
      target_level: level,
      country_code: country || undefined,
      reason: reason.trim() || undefined,
      idempotency_key,
    };
    return unwrap(callApi("vip-manual-grant", body, { schema: levelChangeSchema }));
  },
}));

/** An empty level stands for all. */
export const vipUsersQuery = (level: string, search: string) =>
  consoleQuery("vip_nominations", ["vip_users", level, search], () =>
    readAllRows(() => {
      let read = supabase
        .from("user_profiles")
        .select("user_id, zumi_number, vip_level, demotion_warning_since")
        .neq("vip_level", "none");
      if (level) read = read.eq("vip_level", level);
      if (search) read = read.like("zumi_number", containing(search));
      return read.order("zumi_number").order("user_id");
    }),
  );

export const promotionsQuery = consoleQuery("vip_nominations", ["vip_promotions"], () =>
  unwrap(
    supabase
      .from("vip_promotion_log")
      .select()
      .order("created_at", { ascending: false })
      .limit(ROWS_PER_REPLY),
  ),
);

const headSchema = z.object({
  id: z.string(),
  country_code: z.string(),
  user: z.object({ zumi_number: z.string() }),
  v_quota_used: z.number(),
  v1_quota_used: z.number(),
  v2_quota_used: z.number(),
  v3_quota_used: z.number(),
});

export type CountryHead = z.infer<typeof headSchema>;

export const countryHeadsQuery = consoleQuery("vip_nominations", ["country_heads"], async () => {
  const { heads } = await unwrap(
    callApi("country-head-list", {}, { schema: z.object({ heads: z.array(headSchema) }) }),
  );
  return heads;
});

export const newCountryHead = defineDeed("country-head", () => ({
  act: (head: { user_id: string; country_code: string }, idempotency_key) =>
    unwrap(callApi("country-head-appoint", { ...head, idempotency_key })),
}));

export const revokeCountryHead = (id: string) => unwrap(callApi("country-head-revoke", { id }));
