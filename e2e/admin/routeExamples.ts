import { sql } from "../../local-backend/testing/backend.ts";
import { openAdminSession } from "../../local-backend/testing/features/admins.ts";
import { makeEnterprise, makePlatformOwner } from "../../local-backend/testing/features/organizations.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async (user) => {
  const [orgId, other] = await Promise.all([makeEnterprise(user), createUser(), makePlatformOwner(user)]);
  await openAdminSession(user);
  await sql`insert into organization_members (org_id, user_id) values (${orgId}, ${other.id})`;
  await sql`insert into user_blocks (blocker_user_id, blocked_user_id) values (${user.id}, ${other.id})`;
  return [
    ...["knowledge", "apps", "legal"].map((panel) => `/home/admin/me/${panel}`),
    ...["business", "partners", "announcements", "legal"].map((panel) => `/home/admin/org/p/${panel}`),
    `/home/admin/org/${orgId}`,
    "/home/admin/enterprise/billing",
  ];
};
