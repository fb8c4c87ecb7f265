/*
 * Describes how each source of a hit is shown and what its button does. HitRow reads the table to
 * draw a row, and isOpen derives from it whether a hit can be bought or bid on at once. A hint
 * therefore does two jobs: it is shown to the user, and its mere presence marks the source as not
 * open.
 */
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import type { Text } from "@/core/language/text";
import { HUES } from "@/numbers/listings/grades";
import { auctionPath, auctionsOfPath, listingPath, mintPath } from "@/numbers/listings/paths";
import { refusedRanges, searchTexts as texts } from "../texts";
import type { Hit } from "./hits";

interface Source {
  badge: Text;
  hue: string;
  /** Only of what cannot be bought at once. */
  hint?: (hit: Hit) => Text;
  /** Where the button leads. */
  path?: (hit: Hit) => string;
  /** What the button asks of My AI. */
  request?: (number: string) => Text;
  /**
   * Needed for either kind of button: without this label, HitRow draws neither the link nor the
   * request.
   */
  action?: Text;
}

/**
 * Undefined for a missing or unlisted code, which lets the callers fall back with `??`. An unknown
 * tier shows as "L?" in the text that names one.
 */
const reasonText = ({ zumi_number, tier_level, reject_reason }: Hit) =>
  refusedRanges(formatZumiNumber(zumi_number), tier_level ?? "?")[reject_reason ?? ""];

const fromPlatform = (hit: Hit) => mintPath(hit.zumi_number);

/**
 * Typed over every source, so a new one in SOURCE_PRIORITY does not compile until it has an entry
 * here.
 */
export const MARKET_SEARCH_SOURCES: Record<Hit["source"], Source> = {
  user_transfer: {
    badge: texts.resale,
    hue: HUES.blue,
    action: texts.buyNow,
    // Listings and auctions are opened by the id of their row, numbers from the platform by the
    // number itself.
    path: (hit) => listingPath(hit.id),
  },
  platform: { badge: texts.platform, hue: HUES.green, action: texts.buyNow, path: fromPlatform },
  auction: { badge: texts.auction, hue: HUES.orange, action: texts.bid, path: (hit) => auctionPath(hit.id) },
  owned: {
    badge: texts.held,
    hue: HUES.violet,
    action: texts.makeOffer,
    hint: () => texts.askHolder,
    request: texts.requestOffer,
  },
  first_hand: { badge: texts.firstHand, hue: HUES.green, action: texts.buyNew, path: fromPlatform },
  first_hand_blocked: {
    badge: texts.auctionOnly,
    hue: HUES.orange,
    action: texts.seeAuctions,
    // Both the specific reason and the fallback are texts still to be passed through `t`.
    hint: (hit) => reasonText(hit) ?? texts.auctionsSoon,
    path: (hit) => auctionsOfPath(hit.zumi_number),
  },
  out_of_range: {
    badge: texts.notYet,
    hue: HUES.muted,
    // A number that could not be appraised carries no reject_reason and so gets the fallback,
    // below its own note.
    hint: (hit) => reasonText(hit) ?? texts.chooseOpenRange,
    // Ignores the number it is given, because the user is to look for a different one.
    request: () => texts.askForNew,
    action: texts.seeOthers,
  },
};

/**
 * Giving a source a hint also closes it: its price is no longer announced as pending, and as a
 * lone hit it brings up the warning in MarketSearchCard.
 */
export const isOpen = (hit: Hit) => !MARKET_SEARCH_SOURCES[hit.source].hint;
