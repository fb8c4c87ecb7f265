import { z } from "zod";
import { sessionOf } from "../_shared/caller.ts";
import { toHex } from "../_shared/encoding.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { seal, unseal } from "../_shared/sealing.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { hasMailbox } from "./findAccount.ts";

/**
 * Lets a bound device sign in again although its user never chose a password. An account has a single one, so all its
 * devices get the same: a new one would lock out those that were bound before, such as the phone that made its own at a
 * one-tap sign-up. There, and to a session that has been open for a while, it gives none: the device is bound all the same,
 * and learns the password at its next sign-in.
 */
export const issueDevicePassword = userFunction({
  name: "issue-device-password",
  input: z.object({}),
  rateLimit: { calls: 20, seconds: 3600 },
  async handle({ user, sql, settings, request }) {
    const [{ may_learn }] = await sql<[{ may_learn: boolean }]>`
      select private.has_just_signed_in(${sessionOf(request)}) and not exists (
        select from private.device_passwords join user_profiles using (user_id)
        join auth.users on id = user_id and encrypted_password = password_hash
        where user_id = ${user.id} and sealed_password is null and webauthn_credential is not null
      ) as may_learn`;
    if (!may_learn) {
      // Nothing else opens this account, so the device would never learn it.
      if (user.user_metadata.password_set_by_user === false && !hasMailbox(settings, user.email ?? ""))
        throw new Refusal("sign_in_too_old", "This session is given no password.");
      return { data: { sign_in: null } };
    }

    const key = `${settings.AUTH_HOOK_SECRET}:${user.id}`;
    return sql.begin(async (tx) => {
      // Locked, or two devices at once would each get one of their own. What the other has stored shows only to the next
      // statement.
      await tx`select from auth.users where id = ${user.id} for update`;
      const [inForce] = await tx<{ sealed_password: string | null }[]>`
        select sealed_password from auth.users
        join private.device_passwords on user_id = id and password_hash = encrypted_password
        where id = ${user.id}`;
      const known =
        inForce?.sealed_password && (await unseal(inForce.sealed_password, key).catch(() => null));
      const password = known || toHex(crypto.getRandomValues(new Uint8Array(16)));
      const [{ email }] = await tx<[{ email: string | null }]>`
        select private.issue_device_password(${user.id}, ${password}, ${await seal(password, key)}) as email`;
      return { data: { sign_in: email === null ? null : { email, password } } };
    });
  },
});
