import type { TablesInsert } from "../../../supabase/database.types.ts";
import { sql } from "../backend.ts";

/** A live announcement, by default. Other tests' users see it too, unless its filter leaves them out. */
export async function announce(fields: Partial<TablesInsert<"platform_announcements">>): Promise<string> {
  const row = { title: "Announcement", status: "live", ...fields };
  const [{ id }] = await sql<[{ id: string }]>`insert into platform_announcements ${sql(row)} returning id`;
  return id;
}
