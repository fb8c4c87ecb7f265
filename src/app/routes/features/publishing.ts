/*
 * Leads to making videos and connecting platforms. The video page opens with or without the shell.
 */
import type { RouteTable } from "../routeEntry";

export const publishingRoutes: RouteTable = {
  "/home/create/video": () => import("@/publishing/shortVideo/CreateVideoPage"),
  "/create/video": () => import("@/publishing/shortVideo/CreateVideoPage"),
  "/home/create/connect-platforms": () => import("../../pages/ConnectPlatformsPage"),
};
