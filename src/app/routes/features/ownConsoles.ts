/*
 * Leads to the consoles of a person and of an organisation, and redirects older-style admin
 * addresses to them.
 */
import type { RouteTable } from "../routeEntry";

/**
 * Organisation panels need the extra "p" segment because `:org_id` takes any single segment after
 * "org". The enterprise panels need a component to redirect them: a `redirect` entry is a fixed
 * string and cannot carry `:panel` over.
 */
export const ownConsolesRoutes: RouteTable = {
  "/home/admin/me": () => import("@/admin/personal/MyAdminPage"),
  "/home/admin/me/creations": () => import("@/admin/creations/MyCreationsPage"),
  "/home/admin/me/blocks": () => import("@/admin/blocks/BlockedUsersPage"),
  "/home/admin/me/:panel": () => import("@/admin/personal/PersonalAdminPanelPage"),
  "/home/profile/org-upgrade": () => import("@/admin/orgUpgrade/OrgUpgradePage"),
  "/home/admin/org": () => import("@/admin/enterprise/OrgAdminPage"),
  "/home/admin/org/p/:panel": () => import("@/admin/enterprise/OrgAdminPanelPage"),
  "/home/admin/org/:org_id": () => import("@/admin/organization/OrganizationPage"),
  "/admin/feedback-alerts": { page: () => import("@/admin/alerts/FeedbackAlertsPage"), guard: "session" },
  "/legal": () => import("@/admin/agreements/AgreementsPage"),
  "/home/admin": { redirect: "/home" },
  "/home/admin/personal": { redirect: "/home/admin/me" },
  "/home/admin/enterprise": { redirect: "/home/admin/org" },
  "/home/admin/enterprise/:panel": () => import("../EnterprisePanelRedirect"),
};
