import { walkRoutes } from "../fixtures/routeWalk.ts";

walkRoutes("messaging");
