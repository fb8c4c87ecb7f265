/*
 * Maps the addresses of the personal, organisation and platform consoles, and keeps former
 * addresses working through redirects. An entry is a loader, an object that adds a guard to a
 * page, or a redirect to a fixed address.
 */
import { comingSoon } from "./comingSoon";
import type { RouteTable } from "./routeEntry";

/**
 * React Router ranks fixed segments above parameters, so `/home/admin/org/arena` wins over
 * `/home/admin/org/:org_id` wherever it stands. A redirect is a fixed string and can't carry a
 * parameter, hence the component for `/home/admin/enterprise/:panel`: `members` there leads to
 * `/home/admin/org/p/members`. `arena` has its own entry because its target lies outside `/p/`.
 */
export const adminRoutes: RouteTable = {
  // Personal console
  "/home/admin/me": comingSoon,
  "/home/admin/me/creations": comingSoon,
  "/home/admin/me/apps-letterloom": comingSoon,
  "/home/admin/me/blocks": comingSoon,
  "/home/admin/me/nominations": comingSoon,
  "/home/admin/me/:panel": comingSoon,

  // Organisation console
  "/home/profile/org-upgrade": comingSoon,
  "/home/admin/org": comingSoon,
  "/home/admin/org/arena": comingSoon,
  "/home/admin/org/apps-letterloom": comingSoon,
  "/home/admin/org/p/:panel": comingSoon,
  "/home/admin/org/:org_id": comingSoon,

  // Platform console
  "/home/admin/platform": comingSoon,
  "/home/admin/platform/apps-letterloom": comingSoon,
  "/home/admin/settlements": comingSoon,
  "/admin/feedback-alerts": { page: comingSoon, guard: "session" },

  // Contests
  "/admin/arena": { page: comingSoon, guard: "platformAdmin" },
  "/admin/arena/create": { page: comingSoon, guard: "platformAdmin" },
  "/admin/arena/:id/edit": { page: comingSoon, guard: "platformAdmin" },

  // Former addresses
  "/home/admin": { redirect: "/home" },
  "/home/admin/personal": { redirect: "/home/admin/me" },
  "/home/admin/enterprise": { redirect: "/home/admin/org" },
  "/home/admin/enterprise/arena": { redirect: "/home/admin/org/arena" },
  "/home/admin/enterprise/:panel": () => import("./EnterprisePanelRedirect"),
  "/home/admin/console": { redirect: "/home/admin/platform" },
  "/home/admin/treasury": { redirect: "/home/admin/platform" },
  "/home/admin/business-splits": { redirect: "/home/admin/platform" },
  "/home/admin/country-divisions": { redirect: "/home/admin/platform" },
  "/home/admin/institutional-kyc": { redirect: "/home/admin/platform" },
};
