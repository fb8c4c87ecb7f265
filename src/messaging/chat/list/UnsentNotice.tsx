import { CircleAlert } from "lucide-react";
import type { ChatMessage } from "@/core/chat/messages";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { confirm } from "@/ui/overlays/confirm";
import { senderOf } from "../../send/chatSender";
import { isDiscardable } from "../../send/outgoingMessages";
import { texts } from "./texts";

/** Stands under a text that could not be stored. */
export function UnsentNotice({ message }: { message: ChatMessage }) {
  const t = useText();
  const sender = senderOf(message.conversation_id, message.sender_id);

  async function discard() {
    if (await confirm({ title: t(texts.deleteQuestion), confirmLabel: t(texts.delete), danger: true }))
      sender.discard(message.id);
  }

  return (
    <div className="-mt-1.5 flex items-center justify-end gap-1.5 text-danger text-xs">
      <CircleAlert aria-hidden className="size-3.5" />
      {t(texts.notSent)}
      <Button variant="link" size="sm" className="px-1 text-xs!" onClick={sender.retry}>
        {t(texts.tryAgain)}
      </Button>
      {isDiscardable(message) && (
        <Button variant="link" size="sm" className="text-muted! text-xs!" onClick={discard}>
          {t(texts.delete)}
        </Button>
      )}
    </div>
  );
}
