import { isZumiNumber } from "@/core/identity/zumiNumber";
import { webAddress } from "@/platform/text/webAddress";

type ScannedText = { kind: "friend"; user: string } | { kind: "link"; url: string } | { kind: "unknown" };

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
