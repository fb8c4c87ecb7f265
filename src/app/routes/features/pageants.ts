import type { RouteTable } from "../routeEntry";

const leaderboard = () => import("@/contests/pageant/leaderboard/PageantLeaderboardPage");

export const pageantsRoutes: RouteTable = {
  "/arena": () => import("@/contests/pageant/events/PageantListPage"),
  "/pageant": { redirect: "/arena" },
  "/pageant/contestant/dashboard": () =>
    import("@/contests/pageant/dashboard/PageantContestantDashboardPage"),
  "/pageant/:slug": () => import("@/contests/pageant/events/PageantEventPage"),
  "/pageant/:slug/register": () => import("@/contests/pageant/register/PageantRegisterPage"),
  "/pageant/:slug/contestant/:number": () => import("@/contests/pageant/contestant/PageantContestantPage"),
  "/pageant/:slug/leaderboard": leaderboard,
  "/home/arena/:slug/leaderboard": { page: leaderboard, fullScreen: true },
  "/admin/arena": {
    page: () => import("@/contests/pageantAdmin/PageantAdminListPage"),
    guard: "platformAdmin",
  },
  "/admin/arena/create": {
    page: () => import("@/contests/pageantAdmin/PageantCreatePage"),
    guard: "platformAdmin",
  },
  "/admin/arena/:id/edit": {
    page: () => import("@/contests/pageantAdmin/PageantEditPage"),
    guard: "platformAdmin",
  },
};
