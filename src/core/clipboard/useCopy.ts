import { toast } from "sonner";
import { copyText } from "@/platform/clipboard";
import type { Text, TextRule } from "../language/text";
import { useText } from "../language/useText";

const COPY_FAILED = { en: "Copy failed", zh: "复制失败" };

/** Copies a text, and says `done` only if that worked. */
export function useCopy(rule?: TextRule) {
  const t = useText(rule);
  return async (text: string, done: Text, failed: Text = COPY_FAILED) => {
    if (await copyText(text)) toast.success(t(done));
    else toast.error(t(failed));
  };
}
