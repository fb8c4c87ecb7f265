/*
 * Walks four console tabs as routes, after its callback has made the user a platform
 * administrator.
 */
import { makePlatformAdmin } from "../../local-backend/testing/features/admins.ts";
import { walkRoutes } from "../fixtures/routeWalk.ts";
import { CONSOLE } from "./arena.ts";

walkRoutes("arena", async (user) => {
  await makePlatformAdmin(user);
  return ["contestants", "luckyDraw", "revenue", "marketplace"].map((tab) => `${CONSOLE}?tab=${tab}`);
});
