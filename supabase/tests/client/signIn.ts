import { supabase } from "@/core/backend/client";
import { createUser } from "../../../local-backend/testing/users.ts";

/** Signs the app's own client in as a new user. */
export async function signIn() {
  const user = await createUser();
  await supabase.auth.setSession(user.session);
  return user;
}
