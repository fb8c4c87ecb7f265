import { comingSoon } from "../comingSoon";
import type { RouteTable } from "../routeEntry";

export const letterloomRoutes: RouteTable = {
  "/home/apps/letterloom": comingSoon,
  "/home/apps/letterloom/compose": comingSoon,
  "/home/apps/letterloom/thread/:threadId": comingSoon,
  "/home/email/:threadId": comingSoon,
  "/home/admin/me/apps-letterloom": comingSoon,
  "/home/admin/org/apps-letterloom": comingSoon,
  "/home/admin/platform/apps-letterloom": comingSoon,
};
