import { accountsRoutes } from "./features/accounts";
import { adminRoutes } from "./features/admin";
import { appRoutes } from "./features/app";
import { arenaRoutes } from "./features/arena";
import { assistantRoutes } from "./features/assistant";
import { callsRoutes } from "./features/calls";
import { circlesRoutes } from "./features/circles";
import { letterloomRoutes } from "./features/letterloom";
import { liveRoutes } from "./features/live";
import { mallRoutes } from "./features/mall";
import { meetingsRoutes } from "./features/meetings";
import { messagingRoutes } from "./features/messaging";
import { numbersRoutes } from "./features/numbers";
import { pageantsRoutes } from "./features/pageants";
import { postsRoutes } from "./features/posts";
import { profileRoutes } from "./features/profile";
import { publishingRoutes } from "./features/publishing";
import { walletRoutes } from "./features/wallet";
import type { RouteTable } from "./routeEntry";

/** Each feature's addresses. The browser tests walk them in `e2e/<feature>/routes.e2e.ts`. */
export const featureRoutes = {
  accounts: accountsRoutes,
  admin: adminRoutes,
  app: appRoutes,
  arena: arenaRoutes,
  assistant: assistantRoutes,
  calls: callsRoutes,
  circles: circlesRoutes,
  letterloom: letterloomRoutes,
  live: liveRoutes,
  mall: mallRoutes,
  meetings: meetingsRoutes,
  messaging: messagingRoutes,
  numbers: numbersRoutes,
  pageants: pageantsRoutes,
  posts: postsRoutes,
  profile: profileRoutes,
  publishing: publishingRoutes,
  wallet: walletRoutes,
};

/** Every address of the app. The most specific pattern wins, so the order means nothing. */
export const routeTable: RouteTable = Object.fromEntries(
  Object.values(featureRoutes).flatMap(Object.entries),
);
