import { z } from "zod";
import { sessionOf } from "../_shared/caller.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

// The dialog is Chinese for everybody, so these tell the others what to do.
const REFUSALS = {
  not_admin: "This account has no admin rights. · 此账号没有管理权限",
  no_password:
    "First set a secondary password on your profile page. · 尚未设置二级密码，请先在「我的」页面设置",
  wrong_password: "Wrong secondary password. · 二级密码错误",
  locked: "Too many wrong tries. Try again in 15 minutes. · 错误次数过多，请 15 分钟后再试",
};

type Opening = { session_id: string; refusal: null } | { session_id: null; refusal: keyof typeof REFUSALS };

export const adminAuthVerify = userFunction({
  name: "admin-auth-verify",
  input: z.object({ password: z.string().min(1).max(200) }),
  // An ordinary reply: the client logs the body of an error status, and this one belongs in no log.
  refusalForm: ({ code, message }) => ({ error: { code, message } }),
  async handle({ sql, user, request, input }) {
    const [{ session_id, refusal }] = await sql<[Opening]>`
      select * from private.open_admin_session(${user.id}, ${sessionOf(request)}, ${input.password})`;
    // Returned and not raised, which would undo the count of wrong tries.
    if (refusal) throw new Refusal(refusal, REFUSALS[refusal]);
    return { session_id };
  },
});
