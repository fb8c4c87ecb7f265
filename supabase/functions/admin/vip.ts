import { z } from "zod";
import { LONGEST_OPERATOR_REASON } from "../_shared/catalogues/textLimits.ts";
import { deedKey } from "../_shared/deedKey.ts";
import { onceInside } from "../_shared/onceInside.ts";
import { countryCode } from "./countryCode.ts";
import { operatorFunction } from "./operatorFunction.ts";

const reason = z.string().trim().max(LONGEST_OPERATOR_REASON).default("");

export const vipManualGrant = operatorFunction({
  name: "vip-manual-grant",
  module: "vip_nominations",
  input: z.object({
    zumi_number: z.string().trim().max(50),
    target_level: z.enum(["none", "qualified", "cv", "v", "v1", "v2", "v3"]),
    country_code: countryCode.optional(),
    reason,
    idempotency_key: deedKey,
  }),
  handle: ({ sql, user, input }) =>
    onceInside(
      { sql, user },
      {
        key: input.idempotency_key,
        terms: `${input.target_level} for ${input.zumi_number}`,
        async act(tx) {
          const [change] = await tx<[object]>`
            select * from private.grant_vip_level(
              ${user.id}, ${input.zumi_number}, ${input.target_level}, ${input.country_code ?? null},
              ${input.reason || null})`;
          return change;
        },
      },
    ),
});

export const vipNominationApprove = operatorFunction({
  name: "vip-nomination-approve",
  module: "vip_nominations",
  input: z.object({ nomination_id: z.guid(), action: z.enum(["approve", "reject"]), reject_reason: reason }),
  async handle({ sql, user, input }) {
    await sql`
      select private.decide_vip_nomination(
        ${user.id}, ${input.nomination_id}, ${input.action === "approve"}, ${input.reject_reason || null})`;
    return { ok: true };
  },
});

export const countryHeadList = operatorFunction({
  name: "country-head-list",
  module: "vip_nominations",
  input: z.object({}),
  // A head uses quota with each of their nominations that was approved.
  handle: async ({ sql }) => ({
    heads: await sql`
      select
        head.id, head.user_id, head.country_code, json_build_object('zumi_number', zumi_number) as user,
        count(*) filter (where target_level = 'v')::int as v_quota_used,
        count(*) filter (where target_level = 'v1')::int as v1_quota_used,
        count(*) filter (where target_level = 'v2')::int as v2_quota_used,
        count(*) filter (where target_level = 'v3')::int as v3_quota_used
      from private.country_heads head
      join public.users using (user_id)
      left join public.vip_nominations on nominator_user_id = head.user_id
        and nominator_role = 'country_head' and status in ('approved', 'converted')
      group by head.id, zumi_number
      order by head.country_code, head.created_at`,
  }),
});

export const countryHeadAppoint = operatorFunction({
  name: "country-head-appoint",
  module: "vip_nominations",
  input: z.object({ user_id: z.guid(), country_code: countryCode, idempotency_key: deedKey }),
  handle: ({ sql, user, input: { user_id, country_code, idempotency_key } }) =>
    onceInside(
      { sql, user },
      {
        key: idempotency_key,
        terms: `${user_id} heads ${country_code}`,
        async act(tx) {
          await tx`select private.appoint_country_head(${user.id}, ${user_id}, ${country_code})`;
          return { ok: true };
        },
      },
    ),
});

export const countryHeadRevoke = operatorFunction({
  name: "country-head-revoke",
  module: "vip_nominations",
  input: z.object({ id: z.guid() }),
  async handle({ sql, user, input }) {
    await sql`select private.revoke_country_head(${user.id}, ${input.id})`;
    return { ok: true };
  },
});
