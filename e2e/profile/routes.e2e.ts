/*
 * Registers the walk through the routes named "profile".
 */
import { walkRoutes } from "../fixtures/routeWalk.ts";

walkRoutes("profile");
