import { createAuction, createListing, giveNumber } from "../../local-backend/testing/features/numbers.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async (user) => {
  const [{ listingId }, auction] = await Promise.all([
    createListing(user, 100),
    createAuction(),
    giveNumber(user),
  ]);
  return [`/home/apps/marketplace/secondary/${listingId}`, `/home/apps/marketplace/auction/${auction.id}`];
};
