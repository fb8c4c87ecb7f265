import { z } from "zod";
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
  async handle({ input, user, sql }) {
    const [{ refusal }] = await sql<[{ refusal: string | null }]>`
      select private.change_secondary_password(${user.id}, ${input.old_password}, ${input.new_password}) as refusal`;
    if (refusal === "locked") throw new Refusal("locked", "错误次数过多，请 15 分钟后再试");
    if (refusal) throw new Refusal("wrong_old_password", "当前密码错误");
    return { ok: true };
  },
});
