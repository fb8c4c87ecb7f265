import { comingSoon } from "../comingSoon";
import type { RouteTable } from "../routeEntry";

export const numbersRoutes: RouteTable = {
  "/home/apps/marketplace": comingSoon,
  "/home/apps/marketplace/secondary": comingSoon,
  "/home/apps/marketplace/secondary/:listingId": comingSoon,
  "/home/apps/marketplace/auctions": comingSoon,
  "/home/apps/marketplace/auction/:id": comingSoon,
  "/home/me/numbers": comingSoon,
};
