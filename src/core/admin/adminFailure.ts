import { failureCode } from "../backend/failureCode";
import { refusal } from "../backend/outcome";
import { queryClient } from "../backend/queryClient";
import { adminSessionQuery } from "./api";

/**
 * How the rules turn away a change: that of an administrator whose session has ended like that of a stranger. A file that
 * may not be read is not found, for which the storage service has no code.
 */
const TURNED_AWAY = new Set([undefined, "42501", "NO_ROWS", "not_contest_admin"]);

/** Words for `adminFailure`, beside the prompt of `AdminSessionRenewal`. */
export const adminRefusals = {
  no_session: {
    en: "Your admin session has expired. Enter your secondary password, then save again: your edits are kept.",
    zh: "Admin 模式已过期。请输入二级密码后再次保存，你的修改仍会保留。",
  },
};

/** Why an administrator's change failed. With "no_session", the same change can be sent again after a step-up. */
export async function adminFailure(error: unknown): Promise<unknown> {
  if (!TURNED_AWAY.has(failureCode(error))) return error;
  const session = await queryClient.query({ ...adminSessionQuery, staleTime: 0 }).catch(() => undefined);
  return session === null ? refusal("no_session") : error;
}
