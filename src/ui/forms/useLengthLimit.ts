import { createContext, use, useEffect } from "react";
import { excessOf } from "@/platform/text/excessOf";
import { useKitTexts } from "../KitTextsContext";
import { toast } from "../overlays/lazyToast";

/** Shows a notice in the place of the field's error, or removes it. */
export const FieldNoticeContext = createContext<((notice: string) => void) | null>(null);

/** Marks what cannot be sent, for `useCanSend`. It holds the notice, unless a field shows that. */
export const UNFIT = "data-unfit";

/** For a field that saves as it is left, where no form turns its text away. */
export const isFit = (field: Element) => !field.hasAttribute(UNFIT);

/**
 * What a control's `maxLength` comes to. The browser's own drops the end of a pasted text without a word. Here all of it
 * stays, and the field says by how much it is too long.
 */
export function useLengthLimit(value: unknown, maxLength: number | undefined) {
  const texts = useKitTexts();
  const showNotice = use(FieldNoticeContext);
  const isKnown = typeof value === "string" && maxLength !== undefined;
  const excess = isKnown ? excessOf(value, maxLength) : 0;
  const isTooLong = excess > 0;
  const notice = isTooLong ? `${texts.tooLong} ${excess}` : "";

  useEffect(() => {
    showNotice?.(notice);
    return () => showNotice?.("");
  }, [showNotice, notice]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: one toast, and not one for each key
  useEffect(() => {
    if (isTooLong && !showNotice) toast.error(notice, { id: UNFIT });
  }, [isTooLong]);

  if (!isKnown) return { maxLength };
  return isTooLong ? { "aria-invalid": true, [UNFIT]: showNotice ? "" : notice } : {};
}
