import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { publicFunction } from "../_shared/serverFunction.ts";
import { findAccountByNumber, hasMailbox } from "./findAccount.ts";

/** A number. Whether an e-mail address has an account is nobody's business, so each is answered as if it had none. */
const identifier = z.string().max(320);

/** "alice@example.com" becomes "al***@example.com". */
const masked = (email: string) =>
  email.replace(/^([^@]{1,2})([^@]*)/, (_, shown, hidden) => shown + "*".repeat(hidden.length || 1));

type Found = { exists: true; synthetic: boolean; masked_email: string; email?: string };

/** Zumi numbers are public, so the address behind one is told only to whoever knows the password. */
export const resolveLoginIdentifier = publicFunction({
  name: "resolve-login-identifier",
  whileHeld: "Signing in.",
  input: z.object({ identifier, password: z.string().max(1000).optional() }),
  rateLimit: { calls: 20, seconds: 600 },
  async handle(call) {
    const { input, sql, settings, address } = call;
    const account = await findAccountByNumber(call, input.identifier);
    if (!account?.email) return { data: { exists: false as const } };

    const { id, email } = account;
    const told: Found = {
      exists: true,
      synthetic: !hasMailbox(settings, email),
      masked_email: masked(email),
    };
    if (input.password === undefined) return { data: told };

    const [{ right }] = await sql<[{ right: boolean }]>`
      select private.try_password(${id}, ${input.password}, ${address}) as right`;
    return { data: right ? { ...told, email } : told };
  },
});

/** Mails the reset link for someone who has named the account by a number, and is not told its address. */
export const sendResetLink = publicFunction({
  name: "send-reset-link",
  whileHeld: "Signing in.",
  input: z.object({ identifier }),
  rateLimit: { calls: 10, seconds: 3600 },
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
