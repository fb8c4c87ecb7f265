/*
 * Leads to the wallet's pages and a public treasury outside the shell. The main and AI histories
 * share one page and have no parameter, so only the path differs.
 */
import type { RouteTable } from "../routeEntry";

export const walletRoutes: RouteTable = {
  "/home/wallet": () => import("@/wallet/home/WalletPage"),
  "/home/wallet/main/history": () => import("@/wallet/history/WalletHistoryPage"),
  "/home/wallet/ai/history": () => import("@/wallet/history/WalletHistoryPage"),
  "/home/wallet/transfer": () => import("@/wallet/transfer/WalletTransferPage"),
  "/home/wallet/quon-recharge": () => import("@/wallet/purchase/WalletQuonRechargePage"),
  "/public/treasury/:zumi_number": () => import("@/wallet/treasury/PublicTreasuryPage"),
};
