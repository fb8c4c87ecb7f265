import type { TablesInsert } from "../../supabase/database.types.ts";
import { serviceClient } from "./backend.ts";

/** A live announcement, by default. Other tests' users see it too, unless its filter leaves them out. */
export async function announce(fields: Partial<TablesInsert<"platform_announcements">>): Promise<string> {
  const { data } = await serviceClient
    .from("platform_announcements")
    .insert({ title: "Announcement", status: "live", ...fields })
    .select("id")
    .single()
    .throwOnError();
  return data.id;
}
