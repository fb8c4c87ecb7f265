/*
 * Leads to the live pages. A room is `fullScreen`, so it leaves the shell despite its "/home/"
 * path.
 */
import type { RouteTable } from "../routeEntry";

export const liveRoutes: RouteTable = {
  "/home/livestream/legacy": () => import("@/live/translationDemo/LivestreamLegacyPage"),
  "/home/live": () => import("@/live/liveList/LivePage"),
  "/home/live/:roomId": { page: () => import("@/live/liveRoom/LiveRoom"), fullScreen: true },
};
