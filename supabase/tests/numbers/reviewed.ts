import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Changes nothing, and tells only what the public market and the settings do.
    "public.rodeve_first_hand_quote": "visitor",
  },
  readableTables: {
    // The market is public, and a sign-up's row carries no date.
    number_marketplace: "visitor",
    number_tiers: "visitor",
    // An auction is held in the open: with its operator's notes, and with the bidders' ids, which its history shows.
    number_auctions: "visitor",
    number_auction_bids: "visitor",
    // Only the number, the kind of change and its time.
    number_ownership_history: "visitor",
  },
} satisfies Reviewed;
