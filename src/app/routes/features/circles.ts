/*
 * Leads to the pages on points, teams, circles and VIP status. Entries with `guard: "session"` are
 * drawn inside `RequireSession`; the plain loaders get no guard from the route.
 */
import type { RouteTable } from "../routeEntry";

export const circlesRoutes: RouteTable = {
  "/home/profile/points": { page: () => import("@/circles/points/ProfilePointsPage"), guard: "session" },
  "/home/profile/team": { page: () => import("@/circles/circles/ProfileTeamPage"), guard: "session" },
  "/home/profile/circle": { page: () => import("@/circles/circles/ProfileCirclePage"), guard: "session" },
  "/home/vip": () => import("@/circles/vip/VipPage"),
  "/home/profile/vip-status": {
    page: () => import("@/circles/vipStatus/ProfileVipStatusPage"),
    guard: "session",
  },
  "/about/vip-philosophy": () => import("@/circles/vipPhilosophy/VipPhilosophyPage"),
  "/home/admin/me/nominations": {
    // This fixed address outranks "/home/admin/me/:panel", which would match it too.
    page: () => import("@/circles/nominations/AdminMeNominationsPage"),
    guard: "session",
  },
};
