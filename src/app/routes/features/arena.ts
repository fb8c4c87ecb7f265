/*
 * Leads to the arena and its admin page; the enterprise address redirects to the organisation's.
 */
import type { RouteTable } from "../routeEntry";

export const arenaRoutes: RouteTable = {
  "/home/arena": () => import("@/arena/page/ArenaPage"),
  "/home/admin/org/arena": () => import("@/arena/admin/ArenaAdminPage"),
  "/home/admin/enterprise/arena": { redirect: "/home/admin/org/arena" },
};
