import { z } from "zod";
import { digest } from "../../_shared/digest.ts";
import { newPassword } from "../../_shared/newPassword.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { publicFunction } from "../../_shared/serverFunction.ts";
import { hasMailbox } from "../findAccount.ts";
import { announceReset } from "./announceReset.ts";

export const aiRecoverReset = publicFunction({
  name: "ai-recover-reset",
  whileHeld: "Signing in.",
  input: z.object({ recovery_token: z.string().max(100), new_password: newPassword }),
  rateLimit: { calls: 60, seconds: 3600 },
  async handle({ input: { recovery_token, new_password: password }, ...context }) {
    const { sql, admin } = context;
    const tokenHash = await digest(recovery_token);
    const [token] = await sql<{ user_id: string; email: string | null; phone: string | null }[]>`
      update private.recovery_tokens set spent = true from auth.users as login
      where token_hash = ${tokenHash} and not spent and expires_at > now() and login.id = user_id
      returning user_id, email, phone`;
    if (!token) {
      // Whoever sends the same again may have lost the reply.
      const [{ is_set }] = await sql<[{ is_set: boolean }]>`
        select private.has_set_password(${tokenHash}, ${password}) as is_set`;
      if (is_set) return { ok: true };
      throw new Refusal("FORBIDDEN", "This recovery has expired. Please take the quiz again.");
    }

    // First, so that there is no moment in which the new password opens an account that is not held.
    const getsCodes = Boolean(token.phone) || hasMailbox(context.settings, token.email ?? "");
    await sql`select private.hold_recovered_account(${token.user_id}, ${getsCodes})`;
    const { error } = await admin.auth.admin.updateUserById(token.user_id, {
      password,
      user_metadata: { password_set_by_user: true },
    });
    if (error) {
      // The password is unchanged, so the user may try another with the same token.
      await sql`update private.recovery_tokens set spent = false where token_hash = ${tokenHash}`;
      throw error.status === 400 || error.status === 422
        ? new Refusal("VALIDATION_ERROR", error.message)
        : error;
    }

    await sql`select private.finish_recovery(${token.user_id})`;
    await announceReset(context, token.user_id);
    return { ok: true };
  },
});
