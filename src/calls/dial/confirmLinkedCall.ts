import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { confirm } from "@/ui/overlays/confirm";
import type { PickText } from "../requestMicrophone";
import { dialedNumber } from "./dialedNumber";
import type { DialRequest } from "./dialRequest";
import { texts } from "./texts";

/** Any website can hold a link that calls, and the call would carry the user's voice to whomever it names. */
export function confirmLinkedCall({ number }: DialRequest, t: PickText) {
  return confirm({
    title: t(texts.linkedCall(formatZumiNumber(dialedNumber(number)))),
    description: t(texts.linkedCallNote),
    confirmLabel: t(texts.callNow),
  });
}
