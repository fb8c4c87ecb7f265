import { accountRoutes } from "./accountRoutes";
import { adminRoutes } from "./adminRoutes";
import { assistantRoutes } from "./assistantRoutes";
import { commerceRoutes } from "./commerceRoutes";
import { communityRoutes } from "./communityRoutes";
import { generalRoutes } from "./generalRoutes";
import { messagingRoutes } from "./messagingRoutes";
import { profileRoutes } from "./profileRoutes";
import type { RouteTable } from "./routeEntry";

/** Every address of the app. The most specific pattern wins, so the order means nothing. */
export const routeTable: RouteTable = {
  ...generalRoutes,
  ...accountRoutes,
  ...messagingRoutes,
  ...assistantRoutes,
  ...commerceRoutes,
  ...communityRoutes,
  ...profileRoutes,
  ...adminRoutes,
};
