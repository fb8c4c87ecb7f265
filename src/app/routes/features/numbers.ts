/*
 * Leads to the number market, its resales and auctions, and the user's own numbers. The list of
 * auctions stands at "auctions" but a single one at "auction/:id", so the two patterns cannot
 * overlap.
 */
import type { RouteTable } from "../routeEntry";

export const numbersRoutes: RouteTable = {
  "/home/apps/marketplace": () => import("@/numbers/market/NumberMarketPage"),
  "/home/apps/marketplace/secondary": () => import("@/numbers/secondary/SecondaryMarketPage"),
  "/home/apps/marketplace/secondary/:listingId": () => import("@/numbers/secondary/SecondaryListingPage"),
  "/home/apps/marketplace/auctions": () => import("@/numbers/auctions/NumberAuctionsPage"),
  "/home/apps/marketplace/auction/:id": () => import("@/numbers/auctions/NumberAuctionPage"),
  "/home/me/numbers": () => import("@/numbers/holdings/MyNumbersPage"),
};
