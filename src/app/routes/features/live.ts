import { comingSoon } from "../comingSoon";
import type { RouteTable } from "../routeEntry";

export const liveRoutes: RouteTable = {
  "/home/livestream/legacy": comingSoon,
  "/home/live": comingSoon,
  "/home/live/:roomId": { page: comingSoon, fullScreen: true },
};
