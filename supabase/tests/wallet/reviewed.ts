import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Refuses any sender but the caller.
    "public.transfer_quon_atomic": "user",
    // Names the other party of a transfer that the caller may read.
    "public.counterparty": "user",
    // Serves only the pools that are marked public, and names no payer.
    "public.public_pool_ledger": "visitor",
  },
  readableTables: {
    // Settings and texts, which belong to nobody.
    business_revenue_splits: "visitor",
    legal_agreements: "visitor",
  },
} satisfies Reviewed;
