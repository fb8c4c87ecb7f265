import { useKitTexts } from "../KitTextsContext";
import { toast } from "../overlays/lazyToast";
import { UNFIT } from "./useLengthLimit";

/**
 * Whether all that was entered in a form or a dialog can be sent. If not, the first field at fault gets the focus: one
 * whose text is too long, or what the browser cannot read, such as half a date, and gives as nothing.
 */
export function useCanSend() {
  const texts = useKitTexts();
  return (form: Element | null): boolean => {
    const fields = form?.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>("input, textarea") ?? [];
    const faulty = [...fields].find((field) => field.hasAttribute(UNFIT) || field.validity.badInput);
    if (!faulty) return true;
    faulty.focus({ preventScroll: true });
    // With the field's own message below it.
    faulty.scrollIntoView({ block: "center" });
    const notice = faulty.getAttribute(UNFIT) ?? texts.invalid;
    if (notice) toast.error(notice, { id: UNFIT });
    return false;
  };
}
