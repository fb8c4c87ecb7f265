/*
 * Reads and writes the avatar address in a user's `user_profiles` row, the read as a query keyed
 * by user id and the write as a plain call.
 */
import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { requireRows, unwrap } from "@/core/backend/outcome";
import { readOnlyWhenAsked } from "@/core/backend/queryClient";

function readAvatar(userId: string) {
  return unwrap(supabase.from("user_profiles").select("avatar_url").eq("user_id", userId).maybeSingle());
}

export const storedAvatarQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ["stored_avatar", userId],
    // The wrapping object matters: TanStack Query does not accept undefined as data, and
    // `avatar_url` is undefined here when no row exists.
    queryFn: async () => ({ url: userId ? (await readAvatar(userId))?.avatar_url : null }),
    gcTime: 0,
    ...readOnlyWhenAsked,
  });

export function saveAvatar(userId: string, avatar_url: string) {
  // Selecting the id makes the update return the rows it changed, so a missing profile shows as an
  // empty result.
  return requireRows(
    supabase.from("user_profiles").update({ avatar_url }).eq("user_id", userId).select("user_id"),
  );
}
