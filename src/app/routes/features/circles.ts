import { comingSoon } from "../comingSoon";
import type { RouteTable } from "../routeEntry";

export const circlesRoutes: RouteTable = {
  "/home/profile/points": comingSoon,
  "/home/profile/team": comingSoon,
  "/home/profile/circle": comingSoon,
  "/home/vip": comingSoon,
  "/home/profile/vip-status": comingSoon,
  "/about/vip-philosophy": comingSoon,
  "/home/admin/me/nominations": comingSoon,
};
