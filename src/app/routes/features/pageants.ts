import { comingSoon } from "../comingSoon";
import type { RouteTable } from "../routeEntry";

export const pageantsRoutes: RouteTable = {
  "/arena": comingSoon,
  "/pageant": { redirect: "/arena" },
  "/pageant/contestant/dashboard": comingSoon,
  "/pageant/:slug": comingSoon,
  "/pageant/:slug/register": comingSoon,
  "/pageant/:slug/contestant/:number": comingSoon,
  "/pageant/:slug/leaderboard": comingSoon,
  "/home/arena/:slug/leaderboard": { page: comingSoon, fullScreen: true },
  "/admin/arena": { page: comingSoon, guard: "platformAdmin" },
  "/admin/arena/create": { page: comingSoon, guard: "platformAdmin" },
  "/admin/arena/:id/edit": { page: comingSoon, guard: "platformAdmin" },
};
