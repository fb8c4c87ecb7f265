/*
 * Changes the caller's secondary password in one database call, which gets both passwords and the
 * caller's session and answers with a refusal code, or null on success. The handler only turns
 * that code into an error with a text for the user.
 */
import { z } from "zod";
import { sessionOf } from "../_shared/caller.ts";
import { newPassword } from "../_shared/newPassword.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

export const changeSecondaryPassword = userFunction({
  name: "admin-password-change",
  input: z.object({
    old_password: z.string().max(200).default(""),
    new_password: newPassword,
  }),
  rateLimit: { calls: 20, seconds: 600 },
  async handle({ input, user, sql, request }) {
    const [{ refusal }] = await sql<[{ refusal: string | null }]>`
      select private.change_secondary_password(
        ${user.id}, ${sessionOf(request)}, ${input.old_password}, ${input.new_password}) as refusal`;
    if (refusal === "locked")
      throw new Refusal(
        refusal,
        "Too many wrong tries. Try again in 15 minutes. · 错误次数过多，请 15 分钟后再试",
      );
    if (refusal === "sign_in_too_old")
      throw new Refusal(
        refusal,
        "Sign out and in again, then set the secondary password within 15 minutes. · 请先退出并重新登录，然后在 15 分钟内设置二级密码",
      );
    // Catches each remaining code, so a new refusal in the database function is reported as a
    // wrong password until it gets a branch above.
    if (refusal) throw new Refusal("wrong_old_password", "当前密码错误");
    return { ok: true };
  },
});
