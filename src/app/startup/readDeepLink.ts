import { isInAppPath } from "@/core/navigation/inAppPath";
import type { IncomingCallAction } from "@/platform/appEvents";
import { withoutWordsBehind } from "./sharedPath";

export type DeepLinkEvent =
  | { kind: "page"; path: string }
  | { kind: "call"; action: IncomingCallAction }
  | { kind: "signIn"; tokens: { access_token: string; refresh_token: string } | null };

const APP_SCHEME = /^(?:zumichat|zephachat):\/*/i;

/** In the app's own schemes the host is the first path segment: zumichat://home/wallet is "/home/wallet". */
function parse(link: string): URL | null {
  try {
    return new URL(link.replace(APP_SCHEME, "https://app.invalid/"));
  } catch {
    return null;
  }
}

function readCallAction({ pathname, search, searchParams }: URL): IncomingCallAction | null {
  if (!pathname.startsWith("/incoming-call")) return null;
  // A link without a path of its own names the action in its query.
  const wording = /^\/incoming-call\/?$/.test(pathname) ? search : pathname;
  const action = (["accept", "reject"] as const).find((word) => wording.includes(word));
  const callId = searchParams.get("call_id") || searchParams.get("callId");
  return action && callId ? { action, callId } : null;
}

function readSignIn({ searchParams }: URL): DeepLinkEvent {
  const access_token = searchParams.get("access_token");
  const refresh_token = searchParams.get("refresh_token");
  return { kind: "signIn", tokens: access_token && refresh_token ? { access_token, refresh_token } : null };
}

/** What a link that opened the phone app asks for. One that cannot be trusted opens the start page. */
export function readDeepLink(link: string): DeepLinkEvent {
  const url = parse(link);
  if (!url) return { kind: "page", path: "/" };
  if (url.pathname === "/auth/callback" && !url.hash) return readSignIn(url);

  const action = readCallAction(url);
  if (action) return { kind: "call", action };

  // What follows the "#" is the secret of a mailed link.
  const path = withoutWordsBehind(url.pathname) + url.search + url.hash;
  return { kind: "page", path: isInAppPath(path) ? path : "/" };
}
