import type { LoadScreen } from "@/core/shell/LazyScreen";

interface PageEntry {
  page: LoadScreen;
  guard?: "session" | "platformAdmin";
  /** Draws a page below "/home" without the shell. */
  fullScreen?: boolean;
}

export type RouteEntry = LoadScreen | PageEntry | { redirect: string };

/** Path pattern to entry. Plain data, so that the browser tests can read the patterns too. */
export type RouteTable = Record<string, RouteEntry>;
