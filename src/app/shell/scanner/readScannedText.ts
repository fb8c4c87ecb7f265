import { isZumiNumber } from "@/core/identity/zumiNumber";

type ScannedText = { kind: "friend"; user: string } | { kind: "link"; url: string } | { kind: "unknown" };

/** Only web addresses are links: "Zumi:…" parses as a URL too, and "javascript:…" must never be opened. */
function webAddress(text: string): URL | null {
  try {
    const url = new URL(text);
    return url.protocol === "http:" || url.protocol === "https:" ? url : null;
  } catch {
    return null;
  }
}

export function readScannedText(text: string): ScannedText {
  const url = webAddress(text);
  if (url) {
    const user = url.searchParams.get("u");
    const addsFriend = url.pathname.includes("/add-friend") || url.pathname.endsWith("/add");
    return addsFriend && user ? { kind: "friend", user } : { kind: "link", url: url.href };
  }
  const digits = text.replace(/\D/g, "");
  return isZumiNumber(digits) ? { kind: "friend", user: digits } : { kind: "unknown" };
}
