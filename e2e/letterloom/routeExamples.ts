import { sql } from "../../local-backend/testing/backend.ts";
import { grantAdminRole } from "../../local-backend/testing/features/admins.ts";
import { createMailUser } from "../../local-backend/testing/features/letterloom.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async (user) => {
  const threadId = await (await createMailUser(user)).receive();
  const ai_summary = "Ann asks whether noon suits everybody, and where to meet if the usual place is closed.";
  await sql`update email_threads set ${sql({ ai_summary, ai_priority: "need_action" })} where id = ${threadId}`;
  await grantAdminRole(user);
  await sql`insert into organizations (org_name, country_code, owner_user_id) values ('Acme', 'US', ${user.id})`;
  return [`/home/apps/letterloom/thread/${threadId}`, `/home/email/${threadId}`];
};
