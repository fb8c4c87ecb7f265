/*
 * Gives example addresses: four create tabs, one shared link, and a post made for the user, with a
 * ref added.
 */
import { createPost } from "../../local-backend/testing/features/posts.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async (user) => [
  ...["video", "blog", "product", "news&preview=1"].map((tab) => `/home/create?tab=${tab}`),
  "/share-in?title=Essay&url=https://elsewhere.example/essay",
  `/p/${await createPost(user, { type: "news", title: "Open day" })}?ref=21150001234`,
];
