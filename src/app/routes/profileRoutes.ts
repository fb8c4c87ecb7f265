/*
 * Gives placeholder entries to the addresses of the profile, VIP, settings and friends. Most share
 * `comingSoon`; the profile and the settings have a page of their own.
 */
import { comingSoon } from "./comingSoon";
import type { RouteTable } from "./routeEntry";

/**
 * Both addresses load the same module, but each is a route with its own key, so moving between
 * them mounts the page afresh.
 */
const profileComingSoon = () => import("../pages/ProfileComingSoonPage");

export const profileRoutes: RouteTable = {
  // Profile
  "/home/profile": profileComingSoon,
  "/home/profile/points": comingSoon,
  "/home/profile/posts": comingSoon,
  "/home/profile/votes": comingSoon,
  "/home/profile/team": comingSoon,
  "/home/profile/circle": comingSoon,

  // VIP
  "/home/vip": comingSoon,
  "/home/profile/vip-status": comingSoon,
  "/about/vip-philosophy": comingSoon,

  // Settings
  "/home/settings": profileComingSoon,
  "/home/settings/publish-reports": comingSoon,
  "/home/settings/external-accounts": comingSoon,
  "/home/feedback": comingSoon,

  // Friends and news
  "/home/invite": comingSoon,
  "/home/add-friend": comingSoon,
  "/home/contacts-match": comingSoon,
  "/home/notifications": comingSoon,
};
