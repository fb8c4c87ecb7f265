import { comingSoon } from "../comingSoon";
import type { RouteTable } from "../routeEntry";

export const meetingsRoutes: RouteTable = {
  "/activity/*": () => import("../ActivityRedirect"),
  "/home/activity/new": comingSoon,
  "/home/activity/join": comingSoon,
  "/home/activity/:sessionId": comingSoon,
  "/home/activity/:sessionId/details": comingSoon,
  "/home/meeting": comingSoon,
  "/home/classroom": comingSoon,
  "/welcome": comingSoon,
  "/g/:token": comingSoon,
  "/guest-meeting/:meetingId": comingSoon,
};
