/*
 * Prepares a user for a walk through the profile routes: an administrator's role, a post and an
 * announcement come first, then two addresses with their queries are returned.
 */
import { grantAdminRole } from "../../local-backend/testing/features/admins.ts";
import { announce } from "../../local-backend/testing/features/announcements.ts";
import { createPost } from "../../local-backend/testing/features/posts.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async (user) => {
  await grantAdminRole(user);
  await createPost(user, { title: "A walk" });
  await announce({ status: "expired", target_filter: { user_ids: [user.id] } });
  return [`/home/add-friend?u=${user.zumiNumber}`, "/home/feedback?from=shake&err=Oops"];
};
