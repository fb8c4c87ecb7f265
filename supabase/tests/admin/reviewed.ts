import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Each begins by refusing anyone but an operator.
    "public.agreement_acceptance_counts": "user",
    "public.apps_hub_count": "user",
    "public.partner_figures": "user",
    "public.save_profit_ratios": "user",
    "public.sell_reserved_number": "user",
    "public.settle_business_payout": "user",
    "public.settlement_recipients": "user",
    "public.start_number_auction": "user",
    "public.switch_agreement": "user",
    // Both ask for the grant for that enterprise.
    "public.enterprise_kyc_status": "user",
    "public.enterprise_partners": "user",
    // Tells about the caller alone.
    "private.my_memberships": "user",
    // Says of an id that cannot be guessed whether it is one.
    "public.organization_exists": "user",
    // Both begin by refusing anyone but the platform's owner.
    "public.list_feedback_alerts": "user",
    "public.set_alert_status": "user",
    // For a row rule of the bucket: says only whether a path is kept.
    "private.is_founding_document": "user",
  },
} satisfies Reviewed;
