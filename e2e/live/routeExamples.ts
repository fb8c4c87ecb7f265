import { openLiveRoom } from "../../local-backend/testing/features/live.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async () => [
  `/home/live/${(await openLiveRoom(await createUser())).id}`,
];
