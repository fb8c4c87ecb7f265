import { RealtimeClient } from "@supabase/realtime-js";
import { accessToken, fetchAsCaller, serviceUrl, supabase } from "../backend/client";
import { settings } from "../settings";

export const realtime = new RealtimeClient(serviceUrl("realtime").replace(/^http/, "ws"), {
  params: { apikey: settings.publicApiKey },
  accessToken,
  fetch: fetchAsCaller,
});

// Open channels follow the session at once, and not only at the next heartbeat.
supabase.auth.onAuthStateChange((event, session) => {
  if (event === "SIGNED_IN" || event === "TOKEN_REFRESHED" || event === "SIGNED_OUT")
    void realtime.setAuth(session?.access_token);
});
