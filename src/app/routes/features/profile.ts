import { comingSoon } from "../comingSoon";
import type { RouteTable } from "../routeEntry";

const profileComingSoon = () => import("../../pages/ProfileComingSoonPage");

export const profileRoutes: RouteTable = {
  "/home/profile": profileComingSoon,
  "/home/profile/posts": comingSoon,
  "/home/profile/votes": comingSoon,
  "/home/settings": profileComingSoon,
  "/home/settings/publish-reports": comingSoon,
  "/home/settings/external-accounts": comingSoon,
  "/home/feedback": comingSoon,
  "/home/invite": comingSoon,
  "/home/add-friend": comingSoon,
  "/home/contacts-match": comingSoon,
  "/home/notifications": comingSoon,
};
