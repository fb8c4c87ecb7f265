/*
 * Leads to the mailbox pages of Letterloom and to its settings for a person, an organisation and
 * the platform.
 */
import type { RouteTable } from "../routeEntry";

/**
 * Serves two addresses, which both name their parameter `threadId`, so the page finds it under
 * either. Renaming it in one pattern would break that.
 */
const threadPage = () => import("@/letterloom/thread/LetterloomThreadPage");

export const letterloomRoutes: RouteTable = {
  "/home/apps/letterloom": () => import("@/letterloom/home/LetterloomHomePage"),
  "/home/apps/letterloom/connect": () => import("@/letterloom/mailbox/LetterloomConnectPage"),
  "/home/apps/letterloom/compose": () => import("@/letterloom/compose/LetterloomComposePage"),
  "/home/apps/letterloom/thread/:threadId": threadPage,
  "/home/email/:threadId": threadPage,
  "/home/admin/me/apps-letterloom": () => import("@/letterloom/settings/LetterloomSettingsPage"),
  "/home/admin/org/apps-letterloom": () => import("@/letterloom/admin/org/OrgLetterloomConsolePage"),
  "/home/admin/platform/apps-letterloom": () =>
    import("@/letterloom/admin/platform/PlatformLetterloomAdminPage"),
};
