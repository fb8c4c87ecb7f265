/*
 * Registers the app's walk over addresses built for its user.
 */
import { walkRoutes } from "../fixtures/routeWalk.ts";

walkRoutes("app", async (user) => [
  `/invite/${user.zumiNumber}`,
  "/feature/broadcast-group",
  "/feature/short-video",
  "/nowhere",
]);
