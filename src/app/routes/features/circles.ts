import type { RouteTable } from "../routeEntry";

export const circlesRoutes: RouteTable = {
  "/home/profile/points": { page: () => import("@/profile/points/ProfilePointsPage"), guard: "session" },
  "/home/profile/team": { page: () => import("@/profile/circles/ProfileTeamPage"), guard: "session" },
  "/home/profile/circle": { page: () => import("@/profile/circles/ProfileCirclePage"), guard: "session" },
  "/home/vip": () => import("@/profile/vip/VipPage"),
  "/home/profile/vip-status": {
    page: () => import("@/profile/vipStatus/ProfileVipStatusPage"),
    guard: "session",
  },
  "/about/vip-philosophy": () => import("@/profile/vipPhilosophy/VipPhilosophyPage"),
  "/home/admin/me/nominations": {
    page: () => import("@/profile/nominations/AdminMeNominationsPage"),
    guard: "session",
  },
};
