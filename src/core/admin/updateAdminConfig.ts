import * as z from "zod/mini";
import { type ApiResult, failure } from "../backend/apiResult";
import { fetchFunction } from "../backend/callApi";

/** The error code that asks for a step-up, after which the same change can be sent again. */
export const NO_SESSION = "no_session";

/** A change by `key` needs a reason. One by `param_key` has been confirmed step by step instead. */
type ConfigChange = { new_value: unknown } & (
  | { key: string; change_reason: string }
  | { param_key?: string }
);

const replySchema = z.partial(
  z.object({
    ok: z.boolean(),
    old_value: z.unknown(),
    new_value: z.unknown(),
    error: z.string(),
    message: z.string(),
  }),
);

/** The audited way to change a live setting. A refusal comes as an ordinary reply and becomes the error here. */
export async function updateAdminConfig(
  change: ConfigChange,
): Promise<ApiResult<{ old_value: unknown; new_value: unknown }>> {
  const call = await fetchFunction("admin-config-update", { body: change });
  if (call.error) return call;

  const body: unknown = await call.data.json().catch(() => null);
  const { ok, old_value, new_value, error, message } = replySchema.safeParse(body).data ?? {};
  if (ok) return { data: { old_value, new_value }, meta: null, error: null };
  return failure({ code: error ?? "INTERNAL_ERROR", message: message || error || "执行失败" });
}
