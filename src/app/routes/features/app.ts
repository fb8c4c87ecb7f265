/*
 * Holds the addresses that belong to no single feature, with the catch-all "*", which matches only
 * where no other pattern does.
 */
import { firstScreens } from "../firstScreens";
import type { RouteTable } from "../routeEntry";

export const appRoutes: RouteTable = {
  "/": firstScreens["/"],
  "/join": () => import("../JoinRedirect"),
  "/invite/:code": () => import("../JoinRedirect"),
  "/welcome-permissions": () => import("../../permissions/WelcomePermissionsPage"),
  "/feature/:name": () => import("../../pages/FeaturePage"),
  "*": () => import("../../pages/NotFoundPage"),
};
