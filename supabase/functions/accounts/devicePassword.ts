import { z } from "zod";
import { toHex } from "../_shared/encoding.ts";
import { seal, unseal } from "../_shared/sealing.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/**
 * Lets a bound device sign in again although its user never chose a password. An account has a single one, so all its
 * devices get the same: a new one would lock out those that were bound before.
 */
export const issueDevicePassword = userFunction({
  name: "issue-device-password",
  input: z.object({}),
  rateLimit: { calls: 20, seconds: 3600 },
  async handle({ user, sql, settings }) {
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
