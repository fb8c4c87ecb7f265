/*
 * Leads the dial address to its page, fetched on demand.
 */
import type { RouteTable } from "../routeEntry";

export const callsRoutes: RouteTable = {
  "/home/dial": () => import("@/calls/dial/DialPage"),
};
