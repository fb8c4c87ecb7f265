/*
 * Maps the addresses of posts, meetings, live streams and contests to loaders, with `fullScreen`
 * set on two of them.
 */
import { comingSoon } from "./comingSoon";
import type { RouteTable } from "./routeEntry";

export const communityRoutes: RouteTable = {
  // Posts
  "/home/create": comingSoon,
  "/home/create/video": comingSoon,
  "/create/video": comingSoon,
  "/share-in": comingSoon,
  "/p/:postId": comingSoon,
  "/child-safety": comingSoon,
  "/home/create/connect-platforms": () => import("../pages/ConnectPlatformsPage"),

  // Meetings and classes
  "/activity/*": () => import("./ActivityRedirect"),
  "/home/activity/new": comingSoon,
  "/home/activity/join": comingSoon,
  "/home/activity/:sessionId": comingSoon,
  "/home/activity/:sessionId/details": comingSoon,
  "/home/meeting": comingSoon,
  "/home/classroom": comingSoon,
  "/welcome": comingSoon,
  "/g/:token": comingSoon,
  "/guest-meeting/:meetingId": comingSoon,

  // Live streams
  "/home/livestream": comingSoon,
  "/home/livestream/legacy": comingSoon,
  "/home/live": comingSoon,
  "/home/live/:roomId": { page: comingSoon, fullScreen: true },

  // Contests
  "/arena": comingSoon,
  "/home/arena": comingSoon,
  "/pageant": { redirect: "/arena" },
  "/pageant/contestant/dashboard": comingSoon,
  "/pageant/:slug": comingSoon,
  "/pageant/:slug/register": comingSoon,
  "/pageant/:slug/contestant/:number": comingSoon,
  "/pageant/:slug/leaderboard": comingSoon,
  "/home/arena/:slug/leaderboard": { page: comingSoon, fullScreen: true },
};
