import { comingSoon } from "../comingSoon";
import type { RouteTable } from "../routeEntry";

export const arenaRoutes: RouteTable = {
  "/home/arena": () => import("@/contests/arena/page/ArenaPage"),
  "/home/admin/org/arena": comingSoon,
  "/home/admin/enterprise/arena": { redirect: "/home/admin/org/arena" },
};
