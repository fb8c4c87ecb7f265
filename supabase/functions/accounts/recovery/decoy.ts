import { digest } from "../../_shared/digest.ts";
import type { Facts } from "./facts.ts";

const DAY_MS = 24 * 3_600_000;

const USER_AGENTS = [
  "(iPhone; CPU iPhone OS 18_0 like Mac OS X) Version/18.0 Mobile/15E148 Safari/604.1",
  "(Linux; Android 15; Pixel 9) Chrome/130.0 Mobile Safari/537.36",
  "(Windows NT 10.0; Win64; x64) Chrome/130.0 Safari/537.36",
  "(Macintosh; Intel Mac OS X 10_15_7) Version/18.0 Safari/605.1.15",
  "(iPhone; CPU iPhone OS 18_0 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148",
  "(Linux; Android 15; Pixel 9; wv) Chrome/130.0 Mobile Safari/537.36",
];

/**
 * Made up for an e-mail address that gives no quiz, or the refusal would tell whether it has an account. An address has
 * the same ones each time, which follow from a secret. Whatever an account can be asked is also asked here.
 */
export async function decoyFacts(address: string, secret = ""): Promise<Facts> {
  const bytes = (await digest(`${secret}:${address}`)).match(/../g)?.map((pair) => Number.parseInt(pair, 16));
  const [phone = 0, amount = 0, partner = 0, referrer = 0, joined = 0, device = 0, tap = 0, app = 0] =
    bytes ?? [];
  const signedUpAt = new Date(Date.now() - (2 + joined) * DAY_MS);
  return {
    language: null,
    secretPhone: phone % 2 ? `+614${1_000_000 + phone * 31_337}` : null,
    lastTransferAmount: amount % 2 ? String(amount) : null,
    lastChatPartner: partner % 2 ? [`2${1_000_000_000 + partner * 31_337}`] : null,
    hasReferrer: referrer % 2 === 1,
    signedUpAt,
    lastSignInAt: new Date(signedUpAt.getTime() + (joined / 2) * DAY_MS),
    lastUserAgent: USER_AGENTS[device % USER_AGENTS.length] ?? null,
    isOneTap: tap % 2 === 1,
    chosePassword: tap % 4 === 1,
    boundInApp: app % 2 === 1,
    chatCount: partner % 2,
    topUpCount: 0,
  };
}
