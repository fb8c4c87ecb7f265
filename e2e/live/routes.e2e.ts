import { openLiveRoom } from "../../local-backend/testing/features/live.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { walkRoutes } from "../fixtures/routeWalk.ts";

walkRoutes("live", async () => [`/home/live/${(await openLiveRoom(await createUser())).id}`]);
