import { comingSoon } from "../comingSoon";
import type { RouteTable } from "../routeEntry";

export const ownConsolesRoutes: RouteTable = {
  "/home/admin/me": comingSoon,
  "/home/admin/me/creations": comingSoon,
  "/home/admin/me/blocks": comingSoon,
  "/home/admin/me/:panel": comingSoon,
  "/home/profile/org-upgrade": comingSoon,
  "/home/admin/org": comingSoon,
  "/home/admin/org/p/:panel": comingSoon,
  "/home/admin/org/:org_id": comingSoon,
  "/admin/feedback-alerts": { page: comingSoon, guard: "session" },
  "/home/admin": { redirect: "/home" },
  "/home/admin/personal": { redirect: "/home/admin/me" },
  "/home/admin/enterprise": { redirect: "/home/admin/org" },
  "/home/admin/enterprise/:panel": () => import("../EnterprisePanelRedirect"),
};
