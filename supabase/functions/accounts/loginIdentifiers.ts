import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { enforceCallerLimit, type RateLimit } from "../_shared/rateLimit.ts";
import { publicFunction } from "../_shared/serverFunction.ts";
import { findAccountByNumber, findAccountsByNumber, hasMailbox } from "./findAccount.ts";

/** A number. Whether an e-mail address has an account is nobody's business, so each is answered as if it had none. */
const identifier = z.string().max(320);

/** "alice@example.com" becomes "al***@example.com". */
const masked = (email: string) =>
  email.replace(/^([^@]{1,2})([^@]*)/, (_, shown, hidden) => shown + "*".repeat(hidden.length || 1));

type Found = {
  exists: true;
  synthetic: boolean;
  masked_email: string;
  email?: string;
  /** In place of the address, for an account that was opened by text. */
  phone?: string;
};

/** Numbers follow one another, and each shows a piece of an address. */
const LOOKUPS: RateLimit = { calls: 20, seconds: 600, visitors: 60 };

/** Zumi numbers are public, so the address behind one is told only to whoever knows the password. */
export const resolveLoginIdentifier = publicFunction({
  name: "resolve-login-identifier",
  whileHeld: "Signing in.",
  input: z.object({ identifier, password: z.string().max(1000).optional() }),
  async handle(call) {
    const { input, sql, settings, address, user } = call;
    const { identifier, password } = input;
    const accounts = await findAccountsByNumber(call, identifier);
    let [account] = accounts;
    let isRight = false;
    if (password === undefined) {
      await enforceCallerLimit(sql, "resolve-login-identifier", { userId: user?.id, address }, LOOKUPS);
    } else {
      // A couple with one phone may have opened an account each, of which only the password tells whose is meant.
      for (const candidate of accounts.length > 0 ? accounts : [undefined]) {
        // Only wrong ones are counted, so any number of neighbours can sign in.
        const [tried] = await sql<[{ is_right: boolean }]>`
          select private.try_password(${candidate?.id ?? null}, ${password}, ${address}) as is_right`;
        isRight = tried.is_right;
        if (isRight) {
          account = candidate;
          break;
        }
      }
    }
    const { email, phone, has_password } = account ?? {};
    if (email) {
      const told: Found = {
        exists: true,
        synthetic: !hasMailbox(settings, email),
        masked_email: masked(email),
      };
      return { data: isRight ? { ...told, email } : told };
    }
    // Opened by text, it has a password only after a recovery by quiz. Until then, its user is offered a text.
    if (phone && (has_password || password === undefined)) {
      const told: Found = { exists: true, synthetic: true, masked_email: "" };
      return { data: isRight ? { ...told, phone } : told };
    }
    return { data: { exists: false as const } };
  },
});

/** Mails the reset link for someone who has named the account by a number, and is not told its address. */
export const sendResetLink = publicFunction({
  name: "send-reset-link",
  whileHeld: "Signing in.",
  input: z.object({ identifier }),
  rateLimit: { calls: 10, seconds: 3600, visitors: 50 },
  async handle(call) {
    const { email } = (await findAccountByNumber(call, call.input.identifier)) ?? {};
    if (!email || !hasMailbox(call.settings, email)) throw new Refusal("NOT_FOUND", "Account not found");

    const redirectTo = `${call.appUrl}/reset-password`;
    const { error } = await call.adminForCaller().auth.resetPasswordForEmail(email, { redirectTo });
    // The service's own message may name the address.
    if (error?.status === 429) throw new Refusal("RATE_LIMITED", "Please wait a minute and try again.");
    if (error) throw error;
    return { ok: true };
  },
});
