import { makePlatformAdmin } from "../../local-backend/testing/features/admins.ts";
import { createEvent, enterContestant } from "../../local-backend/testing/features/pageants.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async (user) => {
  const event = await createEvent();
  await Promise.all([makePlatformAdmin(user), enterContestant(event, 1, user)]);
  return [
    "/pageant/voices",
    "/pageant/spotlight/register",
    "/pageant/voices/contestant/7",
    "/pageant/voices/leaderboard",
    `/home/arena/${event.slug}/leaderboard`,
    `/admin/arena/${event.id}/edit`,
  ];
};
