import { z } from "zod";
import { toHex } from "../_shared/encoding.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/** Lets a bound device sign in again although its user never chose a password. */
export const issueDevicePassword = userFunction({
  name: "issue-device-password",
  input: z.object({}),
  rateLimit: { calls: 20, seconds: 3600 },
  async handle({ user, sql }) {
    const password = toHex(crypto.getRandomValues(new Uint8Array(16)));
    const [{ email }] = await sql<[{ email: string | null }]>`
      select private.issue_device_password(${user.id}, ${password}) as email`;
    return { data: { sign_in: email === null ? null : { email, password } } };
  },
});
