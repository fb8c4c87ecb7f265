import { callApi } from "../backend/callApi";
import type { InputOf } from "../backend/serverFunctions";

/** The error code that asks for a step-up, after which the same change can be sent again. */
export const NO_SESSION = "no_session";

export type SettingValue = InputOf<"admin-config-update">["new_value"];

/**
 * A change by `key` needs a reason. One by `param_key` has been confirmed step by step instead. With `read_value`,
 * the value that the screen showed, it is refused when someone else has changed the setting since.
 */
type ConfigChange = { new_value: SettingValue; read_value?: SettingValue } & (
  | { key: string; change_reason: string }
  | { param_key?: string }
);

/** The audited way to change a live setting. */
export function updateAdminConfig(change: ConfigChange) {
  return callApi("admin-config-update", change);
}
