/*
 * Leads to the pageants' public pages, the contestants' pages and the administration. The admin
 * pages carry the "platformAdmin" guard, whose code is fetched together with the page.
 */
import type { RouteTable } from "../routeEntry";

/**
 * Shared by two addresses. The one below "/home/" sets `fullScreen` to be drawn without the shell,
 * while "/pageant/:slug/leaderboard" is outside it by its path alone.
 */
const leaderboard = () => import("@/pageants/leaderboard/PageantLeaderboardPage");

export const pageantsRoutes: RouteTable = {
  "/arena": () => import("@/pageants/events/PageantListPage"),
  "/pageant": { redirect: "/arena" },
  "/pageant/contestant/dashboard": () => import("@/pageants/dashboard/PageantContestantDashboardPage"),
  "/pageant/:slug": () => import("@/pageants/events/PageantEventPage"),
  "/pageant/:slug/register": () => import("@/pageants/register/PageantRegisterPage"),
  "/pageant/:slug/contestant/:number": () => import("@/pageants/contestant/PageantContestantPage"),
  "/pageant/:slug/leaderboard": leaderboard,
  "/home/arena/:slug/leaderboard": { page: leaderboard, fullScreen: true },
  "/admin/arena": {
    page: () => import("@/pageants/admin/PageantAdminListPage"),
    guard: "platformAdmin",
  },
  "/admin/arena/create": {
    page: () => import("@/pageants/admin/PageantCreatePage"),
    guard: "platformAdmin",
  },
  "/admin/arena/:id/edit": {
    page: () => import("@/pageants/admin/PageantEditPage"),
    guard: "platformAdmin",
  },
};
