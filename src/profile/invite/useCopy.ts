import { toast } from "sonner";
import type { Text, TextRule } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { copyText } from "@/platform/clipboard";

const COPY_FAILED = { en: "Copy failed", zh: "复制失败" };

/** Copies a text, and says `done` only if that worked. */
export function useCopy(rule: TextRule) {
  const t = useText(rule);
  return async (text: string, done: Text) => {
    if (await copyText(text)) toast.success(t(done));
    else toast.error(t(COPY_FAILED));
  };
}
