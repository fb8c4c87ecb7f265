import { comingSoon } from "../comingSoon";
import type { RouteTable } from "../routeEntry";

export const postsRoutes: RouteTable = {
  "/home/create": comingSoon,
  "/share-in": comingSoon,
  "/p/:postId": comingSoon,
  "/child-safety": comingSoon,
};
