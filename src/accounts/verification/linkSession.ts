import { delay } from "@/core/async/delay";
import { currentUserId } from "@/core/auth/session";
import { pickText } from "@/core/language/text";
import { confirm } from "@/ui/overlays/confirm";
import { isLinkExpected } from "./expectedLink";
import { type SessionTokens, signInWithTokens, tokensOfLink, userOfToken } from "./linkTokens";
import { noteUsedUp } from "./sentCodes";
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
  if (arriving.email) noteUsedUp(arriving.email);
  return error ? "refused" : "signed_in";
}

/**
 * Mail filters open links too, and a link works only once. So it is spent by a press, and stays in the address until then,
 * as after a reload.
 */
async function spendOnPress(tokenHash: string): Promise<LinkOutcome> {
  // A page asks as it is drawn, when the dialog's host is not ready in development.
  await delay(0);
  const agreed = await confirm({
    title: pickText(texts.openLink.title),
    description: pickText(texts.openLink.line),
    confirmLabel: pickText(texts.openLink.confirm),
  });
  if (!agreed) return "declined";
  const tokens = await tokensOfLink(tokenHash);
  return tokens ? signInByLink(tokens) : "refused";
}

function takeLink(fragment: URLSearchParams): Promise<LinkOutcome> | undefined {
  const tokenHash = fragment.get("token_hash");
  if (tokenHash) return spendOnPress(tokenHash);
  const access_token = fragment.get("access_token");
  if (!access_token) return undefined;
  return signInByLink({ access_token, refresh_token: fragment.get("refresh_token") ?? "" });
}

/**
 * Without a link, as after a reload, its page goes on with whoever is signed in. That may be somebody else, so the address
 * keeps a link that has signed nobody in, and the page's entry in the history keeps whom it has signed in: a password was
 * meant for its account alone.
 */
async function forgetIfFollowed(outcome: LinkOutcome) {
  if (outcome === "signed_in") {
    const linkOf = await currentUserId();
    history.replaceState({ ...history.state, linkOf }, "", location.pathname + location.search);
  }
  return outcome;
}

async function isAnotherSignedIn(): Promise<boolean> {
  const { linkOf = null } = history.state ?? {};
  return linkOf !== null && linkOf !== (await currentUserId());
}

let underWay: Promise<LinkOutcome> | undefined;

/**
 * Follows the mailed link that the address holds; null when it came without one. Only the pages that mails lead to call
 * this. A page that is drawn anew meanwhile joins the same attempt.
 */
export async function followMailedLink(): Promise<LinkOutcome | null> {
  const fragment = new URLSearchParams(location.hash.slice(1));
  if (fragment.has("error")) return "refused";
  underWay ??= takeLink(fragment)
    ?.then(forgetIfFollowed)
    .finally(() => {
      underWay = undefined;
    });
  return underWay ?? ((await isAnotherSignedIn()) ? "refused" : null);
}
