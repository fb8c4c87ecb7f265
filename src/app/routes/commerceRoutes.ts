import { comingSoon } from "./comingSoon";
import type { RouteTable } from "./routeEntry";

export const commerceRoutes: RouteTable = {
  // Wallet
  "/home/wallet": comingSoon,
  "/home/wallet/main/history": comingSoon,
  "/home/wallet/ai/history": comingSoon,
  "/home/wallet/myai": comingSoon,

  // Moving Quon
  "/home/wallet/transfer": comingSoon,
  "/home/wallet/quon-recharge": comingSoon,

  // Treasury
  "/public/treasury/:zumi_number": comingSoon,

  // Apps and mall
  "/home/apps": comingSoon,
  "/home/mall": comingSoon,
  "/home/mall/about": comingSoon,
  "/home/mall/creator-center": comingSoon,
  "/home/mall/orders": comingSoon,
  "/home/mall/shop/:zumi_number": comingSoon,
  "/home/mall/:id": comingSoon,

  // Number market
  "/home/apps/marketplace": comingSoon,
  "/home/apps/marketplace/secondary": comingSoon,
  "/home/apps/marketplace/secondary/:listingId": comingSoon,
  "/home/apps/marketplace/auctions": comingSoon,
  "/home/apps/marketplace/auction/:id": comingSoon,
  "/home/me/numbers": comingSoon,

  // Letterloom
  "/home/apps/letterloom": comingSoon,
  "/home/apps/letterloom/compose": comingSoon,
  "/home/apps/letterloom/thread/:threadId": comingSoon,
  "/home/email/:threadId": comingSoon,
};
