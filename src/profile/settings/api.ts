import { currentSession } from "@/core/auth/session";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

/** `auth.signOut` would report success although this session was ended itself, and the others go on. */
export async function signOutOtherDevices() {
  const session = await currentSession();
  await unwrap(supabase.auth.admin.signOut(session?.access_token ?? "", "others"));
}
