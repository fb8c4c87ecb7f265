import type { RouteTable } from "../routeEntry";

export const publishingRoutes: RouteTable = {
  "/home/create/video": () => import("@/posts/shortVideo/CreateVideoPage"),
  "/create/video": () => import("@/posts/shortVideo/CreateVideoPage"),
  "/home/create/connect-platforms": () => import("../../pages/ConnectPlatformsPage"),
};
