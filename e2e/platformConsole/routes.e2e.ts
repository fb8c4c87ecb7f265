import { makePlatformAdmin } from "../../local-backend/testing/admins.ts";
import { walkRoutes } from "../fixtures/routeWalk.ts";

walkRoutes("platformConsole", async (user) => {
  await makePlatformAdmin(user);
  return [];
});
