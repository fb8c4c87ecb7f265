import type { RouteTable } from "../routeEntry";

export const arenaRoutes: RouteTable = {
  "/home/arena": () => import("@/contests/arena/page/ArenaPage"),
  "/home/admin/org/arena": () => import("@/contests/arenaAdmin/ArenaAdminPage"),
  "/home/admin/enterprise/arena": { redirect: "/home/admin/org/arena" },
};
