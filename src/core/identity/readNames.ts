import { supabase } from "../backend/client";

/** Names and pictures by user id. They only decorate a list, so a failed read gives none. */
export async function readNames(userIds: string[]) {
  const { data } = await supabase
    .from("user_profiles")
    .select("user_id, display_name, avatar_url")
    .in("user_id", [...new Set(userIds)]);
  return new Map(data?.map((profile) => [profile.user_id, profile]));
}
