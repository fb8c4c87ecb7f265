import { supabase } from "@/core/backend/client";

/** `login` is an e-mail address or, for an account that has none, its phone number. */
export function signInWithPassword(login: string, password: string) {
  return supabase.auth.signInWithPassword(
    login.includes("@") ? { email: login, password } : { phone: login, password },
  );
}

/** Returns the way to stop listening. */
export function onSignedIn(listener: () => void): () => void {
  const { data } = supabase.auth.onAuthStateChange((event, session) => {
    if (event === "SIGNED_IN" && session) listener();
  });
  return () => data.subscription.unsubscribe();
}
