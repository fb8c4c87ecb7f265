import { walkRoutes } from "../fixtures/routeWalk.ts";

walkRoutes("ownConsoles", async () => ["/home/admin/enterprise/billing"]);
