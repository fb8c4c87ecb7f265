import * as z from "zod/mini";
import { callApi } from "../backend/callApi";

/** The error code that asks for a step-up, after which the same change can be sent again. */
export const NO_SESSION = "no_session";

/** A change by `key` needs a reason. One by `param_key` has been confirmed step by step instead. */
type ConfigChange = { new_value: unknown } & (
  | { key: string; change_reason: string }
  | { param_key?: string }
);

const replySchema = z.object({ old_value: z.unknown(), new_value: z.unknown() });

/** The audited way to change a live setting. */
export function updateAdminConfig(change: ConfigChange) {
  return callApi("admin-config-update", change, { schema: replySchema });
}
