import type { TablesInsert } from "../../../supabase/database.types.ts";
import { sql } from "../backend.ts";
import { createUser } from "../users.ts";

type User = { id: string };
export type Grant = Partial<TablesInsert<"admin_roles">>;
type AdminSession = Partial<TablesInsert<"admin_sessions">>;

/** By default a platform grant for every module. */
export async function grantAdminRole(user: User, grant: Grant = {}) {
  await sql`insert into admin_roles ${sql({ user_id: user.id, tier: "platform", ...grant })}`;
}

/** By default a platform session that stays open for an hour, on each device on which the user is signed in. */
export async function openAdminSession(user: User, session: AdminSession = {}) {
  const expires_at = new Date(Date.now() + 3_600_000).toISOString();
  const devices = await sql`select user_id, id as session_id from auth.sessions where user_id = ${user.id}`;
  const sessions = devices.map((device) => ({ ...device, admin_tier: "platform", expires_at, ...session }));
  await sql`insert into admin_sessions ${sql(sessions)}`;
}

/** Both at once: an administrator who can act. */
export async function makePlatformAdmin(user: User, grant: Grant = {}) {
  await grantAdminRole(user, grant);
  await openAdminSession(user);
}

/** An administrator who has yet to step up, with the password. */
export async function makeAdminWithPassword(user: User, password: string, grant: Grant = {}) {
  await grantAdminRole(user, grant);
  await sql`select private.set_secondary_password(${user.id}, ${password})`;
}

export async function createOperator(grant?: Grant) {
  const operator = await createUser();
  await makePlatformAdmin(operator, grant);
  return operator;
}

/** The events that the audit log holds of an administrator, in the order of their transactions. */
export async function auditedEvents(user: User) {
  const rows = await sql<{ event: string }[]>`
    select event from admin_audit_logs where user_id = ${user.id} order by created_at, event`;
  return rows.map(({ event }) => event);
}
