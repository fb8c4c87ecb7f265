import { RealtimeClient } from "@supabase/realtime-js";
import { onNetworkChange } from "@/platform/network";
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

const WAKING_REPLY_MS = 5000;

/**
 * The connection may have died while the app slept, or with a phone's last network, and gives no sign of it. By itself, the
 * client asks every half minute, and waits as long for the answer: until then no call would ring.
 */
function checkConnection() {
  if (!realtime.pendingHeartbeatRef) {
    // The client's next one may be due now, and would take this one for unanswered. The reply sets its timer anew.
    clearTimeout(realtime.heartbeatTimer);
    void realtime.sendHeartbeat();
  }
  const asked = realtime.pendingHeartbeatRef;
  setTimeout(() => {
    // While one is unanswered, another heartbeat connects anew.
    if (asked && realtime.pendingHeartbeatRef === asked) void realtime.sendHeartbeat();
  }, WAKING_REPLY_MS);
}

if (globalThis.window) {
  document.addEventListener("visibilitychange", () => document.hidden || checkConnection());
  onNetworkChange((online) => online && checkConnection());
}
