/*
 * Shows a failed admin action as a toast, explained in Chinese where this page has its own
 * wording.
 */
import { toast } from "sonner";
import { adminFailure, adminRefusals } from "@/core/admin/adminFailure";
import { explainFailure } from "@/core/backend/explainFailure";
import { untranslated } from "@/core/language/text";

/** These pages are in Chinese for everyone. */

const refusals = {
  organizer_not_found: untranslated("未找到该组委会 Zumi 号"),
  23505: untranslated("该 slug 已被其他赛事使用"),
  23514: untranslated("请检查：slug 不能包含空格或 / \\ ? # %，主题配置不能过长"),
};

export async function reportFailure(error: unknown) {
  // Spread last, the refusals above replace any in adminRefusals with the same code.
  toast.error(explainFailure(await adminFailure(error), { ...adminRefusals, ...refusals }));
}
