import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {},
  readableTables: {
    // The market is public, and a sign-up's row carries no date.
    number_marketplace: "visitor",
    number_tiers: "visitor",
    number_auctions: "visitor",
    number_auction_bids: "visitor",
    // Only the number, the kind of change and its time.
    number_ownership_history: "visitor",
  },
} satisfies Reviewed;
