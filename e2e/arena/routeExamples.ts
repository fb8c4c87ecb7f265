/*
 * Promotes the given user to platform administrator, then returns the console address of each of
 * four tabs.
 */
import { makePlatformAdmin } from "../../local-backend/testing/features/admins.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";
import { CONSOLE } from "./arena.ts";

export const arrange: ArrangeRoutes = async (user) => {
  await makePlatformAdmin(user);
  return ["contestants", "luckyDraw", "revenue", "marketplace"].map((tab) => `${CONSOLE}?tab=${tab}`);
};
