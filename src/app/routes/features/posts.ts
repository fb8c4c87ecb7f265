/*
 * Leads to creating, sharing and reading posts. Only the create page is below "/home" and so in
 * the shell.
 */
import type { RouteTable } from "../routeEntry";

export const postsRoutes: RouteTable = {
  "/home/create": () => import("@/posts/create/CreatePage"),
  "/share-in": () => import("@/posts/shareIn/ShareInPage"),
  "/p/:postId": () => import("@/posts/publicPost/PublicPostPage"),
  "/child-safety": () => import("@/posts/childSafety/ChildSafetyPage"),
};
