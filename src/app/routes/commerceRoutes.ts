/*
 * Maps the addresses of the wallet, treasury, mall, number market and Letterloom to loaders.
 * Entries with their own `import()` load a particular page, and those set to `comingSoon` share
 * one placeholder.
 */
import { comingSoon } from "./comingSoon";
import type { RouteTable } from "./routeEntry";

/**
 * `/home/mall/:id` takes any single segment that has no entry of its own: `/home/mall/orders`
 * opens the orders, `/home/mall/42` the product page. A new fixed address at that depth therefore
 * hides a product with the same id. Both wallet histories load the same module, and the table
 * passes it nothing to tell them apart.
 */
export const commerceRoutes: RouteTable = {
  // Wallet
  "/home/wallet": () => import("@/wallet/home/WalletPage"),
  "/home/wallet/main/history": () => import("@/wallet/history/WalletHistoryPage"),
  "/home/wallet/ai/history": () => import("@/wallet/history/WalletHistoryPage"),
  "/home/wallet/myai": () => import("@/assistant/aiWallet/WalletMyAIPage"),

  // Moving Quon
  "/home/wallet/transfer": () => import("@/wallet/transfer/WalletTransferPage"),
  "/home/wallet/quon-recharge": () => import("@/wallet/purchase/WalletQuonRechargePage"),

  // Treasury
  "/public/treasury/:zumi_number": () => import("@/wallet/treasury/PublicTreasuryPage"),

  // Apps and mall
  "/home/apps": () => import("@/mall/hub/AppsPage"),
  "/home/mall": () => import("@/mall/catalog/MallPage"),
  "/home/mall/about": () => import("@/mall/about/MallAboutPage"),
  "/home/mall/creator-center": () => import("@/mall/creator/MallCreatorCenterPage"),
  "/home/mall/orders": () => import("@/mall/orders/MallOrdersPage"),
  "/home/mall/shop/:zumi_number": () => import("@/mall/shop/MallShopPage"),
  "/home/mall/:id": () => import("@/mall/product/MallProductPage"),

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
