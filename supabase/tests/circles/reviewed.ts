import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Runs under the caller's own row rules.
    "public.my_circle_summary": "user",
    // A row rule's predicate, about the caller's own circle.
    "private.is_in_my_second_circle": "user",
    // These refuse anyone but the user, the authorizer, or a party of the evaluation.
    "public.compute_natural_vip_level": "user",
    "public.my_vip_standing": "user",
    "public.authorize_pseudo_vip": "user",
    "public.cancel_pseudo_vip": "user",
    "public.compute_pseudo_vip_progress": "user",
    // The ladder's figures, which are no secret.
    "public.get_milestone_target": "user",
  },
  readableTables: {
    // The pools and their benefits.
    vip_tiers: "visitor",
  },
} satisfies Reviewed;
