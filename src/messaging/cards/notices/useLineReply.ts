/*
 * Keeps the state of a reply box and runs its two requests: one fetches a suggested text, the
 * other sends the reply to the contact. Both work on the same `text`, and their failures end in a
 * toast.
 */
import { useState } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import type { ChatMessage } from "@/core/chat/messages";
import { useText } from "@/core/language/useText";
import { offerUndo } from "../../assist/assistActions";
import { refusals } from "../../assist/texts";
import { withFailedText } from "../../composer/unsentText";
import { pushReply, suggestReply } from "../../outside/api";
import { texts } from "./texts";

/** The reply box of a LINE notice. Its text survives closing the box and a failed send. */
export function useLineReply(notice: ChatMessage, contact: string | undefined) {
  const t = useText();
  const [open, setOpen] = useState(false);
  const [text, setText] = useState("");
  const [drafting, whileDrafting] = useExclusive();
  const [sending, whileSending] = useExclusive();

  async function draft() {
    const { data, error } = await suggestReply(notice.id);
    if (error) return toast.error(t(texts.draftFailed), { description: explainFailure(error, refusals) });
    const answer = data.draft ?? "";
    setText(answer);
    setOpen(true);
    // `text` is what stood there when drafting began. Undo puts it back if the draft is untouched;
    // otherwise `withFailedText` receives both the old text and the edited one.
    if (text.trim()) offerUndo(() => setText((now) => (now === answer ? text : withFailedText(text, now))));
  }

  async function send() {
    const answer = text.trim();
    // A notice may name no contact, and then nothing is sent and the text stays.
    if (!answer || !contact) return toast.error(t(texts.missingInfo));
    try {
      // Only its recipient sees a notice, who is also its sender.
      await pushReply({ platform: "line", contact, text: answer, notice });
      // Reached only after `pushReply` succeeds, so a failure leaves the box open with its text.
      setOpen(false);
      setText("");
    } catch (error) {
      toast.error(t(texts.sendFailed), { description: explainFailure(error) });
    }
  }

  return {
    open,
    // Leaves `text` alone, so an unfinished reply is back when the box reopens.
    toggle: () => setOpen(!open),
    text,
    setText,
    drafting,
    draft: () => whileDrafting(draft),
    sending,
    send: () => whileSending(send),
  };
}
