/*
 * Gives the demo owner a secondary password, or does nothing when the setting is empty.
 */
import type { SeedContext } from "../context.ts";
import { demoUsers } from "../core.ts";

export async function seedAdmin({ sql, settings }: SeedContext) {
  const password = settings.DEMO_SECONDARY_PASSWORD;
  if (password) await sql`select private.set_secondary_password(${demoUsers.owner.id}, ${password})`;
}
