/*
 * Builds sample addresses, one of them from the user's own zumiNumber.
 */
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async (user) => [
  `/invite/${user.zumiNumber}`,
  "/feature/broadcast-group",
  "/feature/short-video",
  "/nowhere",
];
