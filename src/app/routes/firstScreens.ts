import type { RouteTable } from "./routeEntry";

/**
 * The addresses at which most visits begin. The entry knows only these, so that it does not grow with
 * the route table. A path here has no parameter, and so no pattern of the table is more specific.
 * The build prepares their pages, so a new one also stands in scripts/firstScreens/: in `screens.ts`, with what it draws,
 * and in `preloads.ts`.
 */
export const firstScreens = {
  "/": { redirect: "/home" },
  "/login": () => import("@/accounts/login/LoginPage"),
  "/home": () => import("@/assistant/home/HomePage"),
  "/home/messages": () => import("@/messaging/list/MessagesPage"),
} satisfies RouteTable;
