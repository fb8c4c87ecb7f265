/*
 * Makes the user a platform admin first, then returns an empty list.
 */
import { makePlatformAdmin } from "../../local-backend/testing/features/admins.ts";
import { walkRoutes } from "../fixtures/routeWalk.ts";

walkRoutes("platformConsole", async (user) => {
  await makePlatformAdmin(user);
  return [];
});
