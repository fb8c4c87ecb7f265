import type { ComponentType } from "react";

/** `() => import("@/wallet/WalletPage")`: a page is the default export of its module. */
export type LoadPage = () => Promise<{ default: ComponentType }>;

export interface PageEntry {
  page: LoadPage;
  guard?: "session" | "platformAdmin";
  /** Draws a page below "/home" without the shell. */
  fullScreen?: boolean;
}

export type RouteEntry = LoadPage | PageEntry | { redirect: string };

/** Path pattern to entry. Plain data, so that the browser tests can read the patterns too. */
export type RouteTable = Record<string, RouteEntry>;
