import type { Context } from "hono";
import type { HostContext } from "../context.ts";
import { callSendHook } from "./hook.ts";
import { Refusal } from "./refusals.ts";
import { addressOf, redirectOf } from "./requests.ts";
import { hashSecret, hashToken, matchesSecret, newCode, newToken } from "./secrets.ts";
import { confirmUser, type Database, type User } from "./users.ts";

const RESEND_AFTER = "60 seconds";

/** A link for a new password is kept as a "magiclink", so either one ends the other, and both share the pause. */
export type Purpose = "signup" | "magiclink" | "sms";

/** Replaces the user's earlier code and link of that purpose, unless those are younger than `pause`. */
async function newChallenge(db: Database, user: User, purpose: Purpose, pause: string) {
  const code = newCode();
  const token = newToken();
  const lifetime = purpose === "sms" ? "10 minutes" : "1 hour";
  const { count } = await db`
    insert into auth.challenges as earlier (user_id, purpose, code_hash, link_hash, expires_at)
    values (${user.id}, ${purpose}, ${await hashSecret(code)}, ${hashToken(token)}, now() + ${lifetime}::interval)
    on conflict (user_id, purpose) do update
      set code_hash = excluded.code_hash, link_hash = excluded.link_hash, expires_at = excluded.expires_at,
          sent_at = now(), spent = false
      where earlier.sent_at <= now() - ${pause}::interval`;
  if (count === 0) {
    throw new Refusal(purpose === "sms" ? "over_sms_send_rate_limit" : "over_email_send_rate_limit");
  }
  return { code, token };
}

/**
 * Sends a new code and link. `db` is the request's transaction: what could not be sent is not stored, and nobody else sees
 * a new account before.
 */
export async function sendChallenge(
  context: HostContext,
  db: Database,
  user: User,
  purpose: Purpose,
  c: Context,
  mail: string = purpose,
) {
  const { code, token } = await newChallenge(db, user, purpose, RESEND_AFTER);
  const { email, phone } = user;
  const metadata = { ip_address: addressOf(c.req.raw) ?? undefined };
  await callSendHook(
    context,
    purpose === "sms"
      ? { metadata, user: { email, phone }, sms: { phone, otp: code } }
      : {
          metadata,
          user: { email, phone },
          email_data: {
            token: code,
            token_hash: token,
            redirect_to: redirectOf(c, context.appUrl).href,
            email_action_type: mail,
          },
        },
  );
}

/** A link that nothing sends: whoever asked for it hands it on. */
export async function makeLink({ sql }: HostContext, user: User) {
  const { token } = await newChallenge(sql, user, "magiclink", "0 seconds");
  return token;
}

/** Spends the code if it is right. Like the hosted service, it lets anyone guess. */
export async function redeemCode(context: HostContext, user: User, purposes: Purpose[], code: string) {
  const { sql } = context;
  const open = await sql<{ code_hash: string; link_hash: string }[]>`
    select code_hash, link_hash from auth.challenges where user_id = ${user.id} and purpose in ${sql(purposes)}`;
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
