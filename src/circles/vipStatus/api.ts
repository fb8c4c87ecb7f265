/*
 * Reads and changes VIP authorizations through Supabase. The status query gathers the level, cap,
 * own evaluation and existing grants, and starts loading the protégé list on the side; another
 * query fetches evaluation progress together with its goal. Granting and cancelling go through
 * database procedures that share one error translation. The protégés' query key ties these
 * together: a completed grant reloads by it, and so does the list after a cancellation.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";
import { findByNumber } from "@/core/identity/findByNumber";
import { readPeople } from "@/core/identity/people";
import { DEMOTION_GRACE_MS } from "@/core/identity/vipLevels";

/**
 * Applied with `||`, so a missing setting, a null value and a stored 0 all give 15.
 */
const DEFAULT_CAP = 15;

/**
 * A function, so that each caller gets a fresh query to add its own filters to. Filtering by
 * `authorized_user_id` finds the evaluation a user is under, and by `authorizer_user_id` the
 * grants they have made.
 */
const activeAuthorizations = () =>
  supabase
    .from("vip_authorizations")
    .select("id, authorized_user_id, authorized_pseudo_level, authorized_at, expires_at")
    .eq("status", "active");

/** The profile record has the level too, but as of the sign-in: others and the daily review change it. */
const readLevel = (userId: string) =>
  unwrap(
    supabase
      .from("user_profiles")
      .select("vip_level, demotion_warning_since, demotion_warning_target")
      .eq("user_id", userId)
      .single(),
  );

async function readStatus(userId: string) {
  const setting = supabase
    .from("admin_config")
    .select("value_num")
    .eq("key", "vip.authorization.max_per_authorizer");
  // The four reads don't depend on each other and run together; if one rejects, the whole status
  // fails. `maybeSingle` accepts no row or one, so the evaluation read relies on a user having at
  // most one active authorization. The grants are limited to one row because only their existence
  // matters here.
  const [profile, cap, evaluation, grants] = await Promise.all([
    readLevel(userId),
    unwrap(setting.maybeSingle()),
    unwrap(activeAuthorizations().eq("authorized_user_id", userId).maybeSingle()),
    unwrap(activeAuthorizations().eq("authorizer_user_id", userId).limit(1)),
  ]);
  // A fall is reported only when both the start of the warning and its target level are set. Its
  // date is the start plus the grace period, in milliseconds.
  const { vip_level: level, demotion_warning_since: since, demotion_warning_target: target } = profile;
  return {
    userId,
    level,
    fall: since && target ? { to: target, at: Date.parse(since) + DEMOTION_GRACE_MS } : null,
    cap: cap?.value_num || DEFAULT_CAP,
    evaluation,
    hasProteges: grants.length > 0,
  };
}

export type VipStatus = Awaited<ReturnType<typeof readStatus>>;
export type Authorization = NonNullable<VipStatus["evaluation"]>;

export const protegesQuery = (authorizerId: string) =>
  queryOptions({
    queryKey: ["vip-proteges", authorizerId],
    async queryFn() {
      const grants = await unwrap(
        activeAuthorizations()
          .eq("authorizer_user_id", authorizerId)
          .order("authorized_at", { ascending: false }),
      );
      // One call reads the people behind all the grants, and the next line joins them by user id.
      // A person who isn't found leaves `protege` undefined, which the list allows for.
      const people = await readPeople(grants.map((grant) => grant.authorized_user_id));
      return grants.map((grant) => ({ ...grant, protege: people.get(grant.authorized_user_id) }));
    },
    // Read ahead of the list, which need not read them again.
    staleTime: 10_000,
  });

export const vipStatusQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ["vip-status", userId],
    queryFn: userId
      ? () => {
          // The page lists them once it knows the level.
          void queryClient.prefetchQuery(protegesQuery(userId));
          // The prefetch above is not awaited and `prefetchQuery` doesn't throw, so a slow or
          // failing list neither delays nor fails the status.
          return readStatus(userId);
        }
      : skipToken,
  });

/**
 * Optional means that the field may be absent, not that it may be null: a null here fails the
 * parse, and with it the query.
 */
const count = z.optional(z.number());
const layers = { first_layer: count, second_layer: count };
/**
 * Only `type` is required, since a reply carries either a single count or two layers.
 * `progressBars` sorts out which of them can be used.
 */
const progressSchema = z.object({ type: z.string(), current: count, ...layers });
const goalSchema = z.object({ target: count, ...layers });

/**
 * The parameters bear the names of the procedures' own arguments and are passed in shorthand, so
 * renaming one here would change what is sent.
 */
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

/** `standing` is null for someone who is not in the user's first circle. */
export async function findCandidate(number: string) {
  const person = await findByNumber(number);
  // Returning early keeps two cases apart for the caller: null means that no such number exists,
  // while a person with a null `standing` exists but is outside the circle.
  if (!person) return null;
  const standing = await unwrap(
    supabase
      .from("circle_members")
      .select("kyc_status, vip_level")
      .match({ referred_id: person.user_id, circle_level: 1 })
      .maybeSingle(),
  );
  return { ...person, standing };
}

export type Candidate = NonNullable<Awaited<ReturnType<typeof findCandidate>>>;

/** The two procedures refuse with "<procedure>: <code>"; this makes the code the failure's own. */
async function callProcedure(call: PromiseLike<{ error: { code: string; message: string } | null }>) {
  // A message "authorize_pseudo_vip: authorized_already_vip" becomes "authorized_already_vip",
  // which is a key of `refusals`. The pattern is anchored at the start, so a message without such
  // a prefix passes through unchanged.
  const { error } = await call;
  if (error)
    throw new BackendError({ code: error.code, message: error.message.replace(/^\w+_pseudo_vip: /, "") });
}

export const vipAuthorization = defineDeed("vip-authorization", (authorizerId: string, level: string) => ({
  // The deed's key goes along as the idempotency key, which lets the procedure tell a repeated
  // request from a new one. The level comes from the deed's own arguments, not from the candidate.
  act: (candidate: Candidate, key) =>
    callProcedure(
      supabase.rpc("authorize_pseudo_vip", {
        p_authorizer_user_id: authorizerId,
        p_authorized_zumi_number: candidate.zumi_number,
        p_authorized_pseudo_level: level,
        p_idempotency_key: key,
      }),
    ),
  follow: () => void reloadQueries(protegesQuery(authorizerId).queryKey),
}));

/**
 * Takes the id of the authorization row, not of the protégé. It resolves to nothing on success and
 * rejects with a `BackendError` that the list can put into words through `refusals`.
 */
export function cancelAuthorization(authorizerId: string, authorizationId: string) {
  return callProcedure(
    supabase.rpc("cancel_pseudo_vip", {
      p_authorizer_user_id: authorizerId,
      p_authorization_id: authorizationId,
      p_reason: "manual_cancel",
    }),
  );
}
