import { createAuction, createListing, giveNumber } from "../../local-backend/testing/features/numbers.ts";
import { walkRoutes } from "../fixtures/routeWalk.ts";

walkRoutes("numbers", async (user) => {
  const [{ listingId }, auction] = await Promise.all([
    createListing(user, 100),
    createAuction(),
    giveNumber(user),
  ]);
  return [`/home/apps/marketplace/secondary/${listingId}`, `/home/apps/marketplace/auction/${auction.id}`];
});
