import { z } from "zod";
import { sessionOf } from "../_shared/caller.ts";
import { LONGEST_OPERATOR_REASON } from "../_shared/catalogues/textLimits.ts";
import { okFalse, Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

const MIN_REASON_LENGTH = 5;

const REFUSALS = {
  no_session: "请先进入 Admin 模式",
  not_platform_admin: "需要平台管理员权限",
  reason_required: `请填写修改原因（≥${MIN_REASON_LENGTH} 字）`,
  unknown_key: "没有这个配置项",
  needs_dual_sig: "此配置项需要双签，不能直接修改",
  wrong_type: "新值的类型与配置项不符",
  out_of_range: "新值超出允许范围",
  changed_meanwhile: "该配置项已被他人修改",
};

type Reason = keyof typeof REFUSALS;

const refused = (code: Reason) => new Refusal(code, REFUSALS[code]);

export const adminConfigUpdate = userFunction({
  name: "admin-config-update",
  input: z.object({
    key: z.string().optional(),
    param_key: z.string().optional(),
    new_value: z.json(),
    /** The value that the change began from, where the screen showed one. */
    read_value: z.json().optional(),
    change_reason: z.string().trim().max(LONGEST_OPERATOR_REASON).default(""),
  }),
  refusalForm: okFalse,
  async handle({ sql, user, request, input: { key, param_key = "", new_value, read_value, change_reason } }) {
    // The screens that send `param_key` ask for a confirmation in place of a reason.
    const reason = change_reason || (key === undefined ? "Three-step confirmation" : "");
    if (reason.length < MIN_REASON_LENGTH) throw refused("reason_required");

    const [{ refusal, ...values }] = await sql<
      [{ refusal: Reason | null; old_value: unknown; new_value: unknown }]
    >`
      select * from private.change_setting(
        ${user.id}, ${sessionOf(request)}, ${key ?? param_key}, ${JSON.stringify(new_value)}::text::jsonb, ${reason},
        ${read_value === undefined ? null : JSON.stringify(read_value)}::text::jsonb)`;
    if (refusal) throw refused(refusal);
    return { ok: true, ...values };
  },
});
