import { makePlatformAdmin } from "../../local-backend/testing/admins.ts";
import { walkRoutes } from "../fixtures/routeWalk.ts";

walkRoutes("pageants", async (user) => {
  await makePlatformAdmin(user);
  return [];
});
