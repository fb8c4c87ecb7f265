import { comingSoon } from "../comingSoon";
import type { RouteTable } from "../routeEntry";

export const publishingRoutes: RouteTable = {
  "/home/create/video": comingSoon,
  "/create/video": comingSoon,
  "/home/create/connect-platforms": () => import("../../pages/ConnectPlatformsPage"),
};
