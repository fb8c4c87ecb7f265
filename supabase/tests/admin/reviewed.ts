import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Each begins by refusing anyone but an operator.
    "public.agreement_acceptance_counts": "user",
    "public.count_gmail_accounts": "user",
    "public.partner_figures": "user",
    "public.save_profit_ratios": "user",
    "public.sell_reserved_number": "user",
    "public.settle_business_payout": "user",
    "public.start_number_auction": "user",
  },
} satisfies Reviewed;
