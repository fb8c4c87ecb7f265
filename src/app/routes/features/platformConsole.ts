/*
 * Leads to the platform console and the settlements page. Five further addresses redirect to the
 * console and replace themselves in the history, so going back does not land on them again.
 */
import type { RouteTable } from "../routeEntry";

export const platformConsoleRoutes: RouteTable = {
  "/home/admin/platform": () => import("@/admin/console/PlatformAdminConsolePage"),
  "/home/admin/settlements": () => import("@/admin/settlements/SettlementsPage"),
  "/home/admin/console": { redirect: "/home/admin/platform" },
  "/home/admin/treasury": { redirect: "/home/admin/platform" },
  "/home/admin/business-splits": { redirect: "/home/admin/platform" },
  "/home/admin/country-divisions": { redirect: "/home/admin/platform" },
  "/home/admin/institutional-kyc": { redirect: "/home/admin/platform" },
};
