import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Changes nothing, and tells only what the public market and the settings do.
    "public.rodeve_first_hand_quote": "visitor",
    // Gives ten numbers, and nothing of who holds them.
    "public.numbers_held_by_others": "visitor",
    // Of a row that the caller reads.
    "public.seller_number": "visitor",
    // The caller's own.
    "public.my_bidder_label": "visitor",
    "public.paid_for_benefit_number": "user",
    // Finds a shop, which everyone reads, by the number that its owner has lately given up too.
    "public.shop_by_number": "visitor",
    // Only for the above: no client can call it by itself.
    "private.linked_number": "visitor",
  },
  readableTables: {
    // The market is public, and a sign-up's row carries no date.
    number_marketplace: "visitor",
    number_tiers: "visitor",
    // An auction is held in the open, with its operator's notes, but without the bidders' ids.
    number_auctions: "visitor",
    number_auction_bids: "visitor",
    // Only the number, the kind of change and its time.
    number_ownership_history: "visitor",
  },
} satisfies Reviewed;
