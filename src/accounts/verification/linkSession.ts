import { currentUserId } from "@/core/auth/session";
import { pickText } from "@/core/language/text";
import { confirm } from "@/ui/overlays/confirm";
import { type SessionTokens, signInWithTokens, userOfToken } from "./api";
import { isLinkExpected } from "./expectedLink";
import { texts } from "./texts";

export type LinkOutcome = "signed_in" | "declined" | "refused";

/**
 * Anyone can send a link with tokens of their own, in whose account a visitor might write or pay. So it names the account
 * and asks, unless this device had it mailed and replaces nobody.
 */
export async function signInByLink(tokens: SessionTokens): Promise<LinkOutcome> {
  const [signedIn, arriving] = await Promise.all([currentUserId(), userOfToken(tokens.access_token)]);
  if (!arriving) return "refused";
  const needsNoAnswer = signedIn ? signedIn === arriving.id : await isLinkExpected(arriving.email);
  if (!needsNoAnswer) {
    const question = signedIn ? texts.switchAccount : texts.openAccount;
    const agreed = await confirm({
      title: pickText(question.title),
      description: pickText(question.line(arriving.email || arriving.phone || "")),
      confirmLabel: pickText(question.confirm),
      danger: signedIn !== null,
    });
    if (!agreed) return "declined";
  }
  const { error } = await signInWithTokens(tokens);
  return error ? "refused" : "signed_in";
}

let underWay: Promise<LinkOutcome> | undefined;

/**
 * Takes the tokens of a mailed link out of the address; null when it came without a link. Only the pages
 * that mails lead to call this. A page that is drawn anew meanwhile joins the same attempt.
 */
export async function followMailedLink(): Promise<LinkOutcome | null> {
  const fragment = new URLSearchParams(location.hash.slice(1));
  if (fragment.has("error")) return "refused";
  const access_token = fragment.get("access_token");
  if (access_token) {
    history.replaceState(history.state, "", location.pathname + location.search);
    underWay = signInByLink({ access_token, refresh_token: fragment.get("refresh_token") ?? "" }).finally(
      () => {
        underWay = undefined;
      },
    );
  }
  return underWay ?? null;
}
