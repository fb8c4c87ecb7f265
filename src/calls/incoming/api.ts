import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

function readCallerProfile(userId: string) {
  return unwrap(
    supabase.from("user_profiles").select("display_name, avatar_url").eq("user_id", userId).maybeSingle(),
  );
}

export const callerQuery = (userId: string) =>
  queryOptions({ queryKey: ["caller", userId], queryFn: () => readCallerProfile(userId) });
