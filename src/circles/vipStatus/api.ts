import { queryOptions, skipToken } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { readVipLevel } from "../vip/api";

const DEFAULT_CAP = 15;

const activeAuthorizations = () =>
  supabase
    .from("vip_authorizations")
    .select("id, authorized_user_id, authorized_pseudo_level, authorized_at, expires_at")
    .eq("status", "active");

const profiles = () =>
  supabase.from("user_profiles").select("user_id, display_name, avatar_url, zumi_number");

async function readStatus(userId: string) {
  const setting = supabase
    .from("admin_config")
    .select("value_num")
    .eq("key", "vip.authorization.max_per_authorizer");
  const [level, cap, evaluation] = await Promise.all([
    readVipLevel(userId),
    unwrap(setting.maybeSingle()),
    unwrap(activeAuthorizations().eq("authorized_user_id", userId).maybeSingle()),
  ]);
  return { userId, level, cap: cap?.value_num || DEFAULT_CAP, evaluation };
}

export type VipStatus = Awaited<ReturnType<typeof readStatus>>;
export type Authorization = NonNullable<VipStatus["evaluation"]>;

export const vipStatusQuery = (userId: string | undefined) =>
  queryOptions({ queryKey: ["vip-status", userId], queryFn: userId ? () => readStatus(userId) : skipToken });

export const protegesQuery = (authorizerId: string) =>
  queryOptions({
    queryKey: ["vip-proteges", authorizerId],
    async queryFn() {
      const grants = await unwrap(
        activeAuthorizations()
          .eq("authorizer_user_id", authorizerId)
          .order("authorized_at", { ascending: false }),
      );
      const ids = grants.map((grant) => grant.authorized_user_id);
      const people = ids.length > 0 ? await unwrap(profiles().in("user_id", ids)) : [];
      return grants.map((grant) => ({
        ...grant,
        protege: people.find((person) => person.user_id === grant.authorized_user_id),
      }));
    },
  });

const count = z.optional(z.number());
const layers = { first_layer: count, second_layer: count };
const progressSchema = z.object({ type: z.string(), current: count, ...layers });
const goalSchema = z.object({ target: count, ...layers });

export const evaluationQuery = (p_user_id: string, p_pseudo_level: string, p_milestone: string) =>
  queryOptions({
    queryKey: ["vip-evaluation", p_user_id, p_pseudo_level, p_milestone],
    async queryFn() {
      const [progress, goal] = await Promise.all([
        unwrap(supabase.rpc("compute_pseudo_vip_progress", { p_user_id, p_pseudo_level })),
        unwrap(supabase.rpc("get_milestone_target", { p_pseudo_level, p_milestone })),
      ]);
      return { progress: progressSchema.parse(progress), goal: goalSchema.parse(goal) };
    },
  });

export async function findCandidate(number: string) {
  const account = await unwrap(
    supabase
      .from("users")
      .select("user_id, zumi_number, referrer_id, kyc_status")
      .eq("zumi_number", number)
      .maybeSingle(),
  );
  if (!account) return null;
  const profile = await unwrap(
    supabase
      .from("user_profiles")
      .select("display_name, avatar_url, vip_level")
      .eq("user_id", account.user_id)
      .single(),
  );
  return { ...account, ...profile };
}

export type Candidate = NonNullable<Awaited<ReturnType<typeof findCandidate>>>;

/** The two procedures refuse with "<procedure>: <code>"; this makes the code the failure's own. */
async function callProcedure(call: PromiseLike<{ error: { code: string; message: string } | null }>) {
  const { error } = await call;
  if (error)
    throw new BackendError({ code: error.code, message: error.message.replace(/^\w+_pseudo_vip: /, "") });
}

export function authorizeProtege(authorizerId: string, candidate: Candidate, level: string, key: string) {
  return callProcedure(
    supabase.rpc("authorize_pseudo_vip", {
      p_authorizer_user_id: authorizerId,
      p_authorized_zumi_number: candidate.zumi_number,
      p_authorized_pseudo_level: level,
      p_idempotency_key: key,
    }),
  );
}

export function cancelAuthorization(authorizerId: string, authorizationId: string) {
  return callProcedure(
    supabase.rpc("cancel_pseudo_vip", {
      p_authorizer_user_id: authorizerId,
      p_authorization_id: authorizationId,
      p_reason: "manual_cancel",
    }),
  );
}
