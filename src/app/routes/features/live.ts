import type { RouteTable } from "../routeEntry";

export const liveRoutes: RouteTable = {
  "/home/livestream/legacy": () => import("@/activities/translationDemo/LivestreamLegacyPage"),
  "/home/live": () => import("@/activities/liveList/LivePage"),
  "/home/live/:roomId": { page: () => import("@/activities/liveRoom/LiveRoom"), fullScreen: true },
};
