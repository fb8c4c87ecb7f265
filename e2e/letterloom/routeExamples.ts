import { sql } from "../../local-backend/testing/backend.ts";
import { grantAdminRole } from "../../local-backend/testing/features/admins.ts";
import { createMailUser } from "../../local-backend/testing/features/letterloom.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async (user) => {
  const threadId = await (await createMailUser(user)).receive();
  await grantAdminRole(user);
  await sql`insert into organizations (org_name, country_code, owner_user_id) values ('Acme', 'US', ${user.id})`;
  return [`/home/apps/letterloom/thread/${threadId}`, `/home/email/${threadId}`];
};
