import type { HostContext } from "../context.ts";
import { deliver, type Purpose } from "./messages.ts";
import { Refusal } from "./refusals.ts";
import { hashSecret, hashToken, matchesSecret, newCode, newToken } from "./secrets.ts";
import { confirmUser, type User } from "./users.ts";

const RESEND_AFTER = "60 seconds";
const MAX_TRIES = 5;

/** Sends a new code and link, which replace the user's earlier ones of that purpose. */
export async function sendChallenge(context: HostContext, user: User, purpose: Purpose, redirect: URL) {
  const code = newCode();
  const token = newToken();
  const lifetime = purpose === "sms" ? "10 minutes" : "1 hour";
  const { count } = await context.sql`
    insert into auth.challenges as earlier (user_id, purpose, code_hash, link_hash, expires_at)
    values (${user.id}, ${purpose}, ${await hashSecret(code)}, ${hashToken(token)}, now() + ${lifetime}::interval)
    on conflict (user_id, purpose) do update
      set code_hash = excluded.code_hash, link_hash = excluded.link_hash, expires_at = excluded.expires_at,
          sent_at = now(), tries = 0, spent = false
      where earlier.sent_at <= now() - ${RESEND_AFTER}::interval`;
  if (count === 0) {
    throw new Refusal(purpose === "sms" ? "over_sms_send_rate_limit" : "over_email_send_rate_limit");
  }
  const query = new URLSearchParams({ token, type: purpose, redirect_to: redirect.href });
  await deliver(context, user, purpose, { code, link: `${context.url}/auth/v1/verify?${query}`, lifetime });
}

/** Spends the code if it is right. The try is counted first, so that guessing in parallel gains nothing. */
export async function redeemCode(context: HostContext, user: User, purposes: Purpose[], code: string) {
  const { sql } = context;
  const open = await sql<{ code_hash: string; link_hash: string }[]>`
    update auth.challenges set tries = tries + 1
    where user_id = ${user.id} and purpose in ${sql(purposes)} and tries < ${MAX_TRIES}
    returning code_hash, link_hash`;
  for (const challenge of open) {
    if (await matchesSecret(code, challenge.code_hash)) return spend(context, challenge.link_hash);
  }
  return undefined;
}

export function redeemLink(context: HostContext, token: string) {
  return spend(context, hashToken(token));
}

/** Whoever holds a code or link has shown that the address or number is theirs. */
function spend({ sql }: HostContext, linkHash: string) {
  return sql.begin(async (tx) => {
    const [proof] = await tx<{ user_id: string; purpose: Purpose }[]>`
      update auth.challenges set spent = true
      where link_hash = ${linkHash} and not spent and expires_at > now()
      returning user_id, purpose`;
    if (proof) await confirmUser(tx, proof.user_id, proof.purpose === "sms" ? "phone" : "email");
    return proof;
  });
}
