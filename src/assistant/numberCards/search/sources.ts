import { formatZumiNumber } from "@/core/identity/zumiNumber";
import type { Text } from "@/core/language/text";
import { HUES } from "@/numbers/listings/grades";
import { auctionPath, listingPath, mintPath } from "@/numbers/listings/paths";
import { refusedRanges, searchTexts as texts } from "../texts";
import type { Hit } from "./hits";

type Source = { badge: Text; hue: string; action: Text } & (
  | { path: (hit: Hit) => string }
  // Not open yet: the card only notes the wish.
  | { hint: (hit: Hit) => Text; recorded: (number: string) => Text }
);

const reasonText = ({ zumi_number, tier_level, reject_reason }: Hit) =>
  refusedRanges(formatZumiNumber(zumi_number), tier_level ?? "?")[reject_reason ?? ""];

const fromPlatform = (hit: Hit) => mintPath(hit.zumi_number);

export const MARKET_SEARCH_SOURCES: Record<Hit["source"], Source> = {
  user_transfer: {
    badge: texts.resale,
    hue: HUES.blue,
    action: texts.buyNow,
    path: (hit) => listingPath(hit.id),
  },
  platform: { badge: texts.platform, hue: HUES.green, action: texts.buyNow, path: fromPlatform },
  auction: { badge: texts.auction, hue: HUES.orange, action: texts.bid, path: (hit) => auctionPath(hit.id) },
  owned: {
    badge: texts.held,
    hue: HUES.violet,
    action: texts.wait,
    hint: () => texts.offersSoon,
    recorded: texts.wishNoted,
  },
  first_hand: { badge: texts.firstHand, hue: HUES.green, action: texts.buyNew, path: fromPlatform },
  first_hand_blocked: {
    badge: texts.auctionOnly,
    hue: HUES.orange,
    action: texts.waitForAuction,
    hint: (hit) => reasonText(hit) ?? texts.auctionsSoon,
    recorded: texts.auctionWishNoted,
  },
  out_of_range: {
    badge: texts.notYet,
    hue: HUES.muted,
    action: texts.wait,
    hint: (hit) => reasonText(hit) ?? texts.chooseOpenRange,
    recorded: () => texts.waitNoted,
  },
};

export const isOpen = (hit: Hit) => "path" in MARKET_SEARCH_SOURCES[hit.source];
