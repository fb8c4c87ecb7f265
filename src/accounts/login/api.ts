import { supabase } from "@/core/backend/client";

export function signInWithPassword(email: string, password: string) {
  return supabase.auth.signInWithPassword({ email, password });
}

/** Returns the way to stop listening. */
export function onSignedIn(listener: () => void): () => void {
  const { data } = supabase.auth.onAuthStateChange((event, session) => {
    if (event === "SIGNED_IN" && session) listener();
  });
  return () => data.subscription.unsubscribe();
}
