import { CircleAlert } from "lucide-react";
import { readTextForm } from "@/core/chat/conventions";
import type { ChatMessage } from "@/core/chat/messages";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { confirm } from "@/ui/overlays/confirm";
import { senderOf } from "../../send/chatSender";
import { texts } from "./texts";

/** Stands under a text that could not be stored. The card of money that has moved cannot be deleted. */
export function UnsentNotice({
  message: { id, conversation_id, sender_id, content },
}: {
  message: ChatMessage;
}) {
  const t = useText();
  const sender = senderOf(conversation_id, sender_id);
  const { form } = readTextForm(content ?? "");

  async function discard() {
    if (await confirm({ title: t(texts.deleteQuestion), confirmLabel: t(texts.delete), danger: true }))
      sender.discard(id);
  }

  return (
    <div className="-mt-1.5 flex items-center justify-end gap-1.5 text-danger text-xs">
      <CircleAlert aria-hidden className="size-3.5" />
      {t(texts.notSent)}
      <Button variant="link" size="sm" className="px-1 text-xs!" onClick={sender.retry}>
        {t(texts.tryAgain)}
      </Button>
      {form !== "redPacket" && form !== "transfer" && (
        <Button variant="link" size="sm" className="text-muted! text-xs!" onClick={discard}>
          {t(texts.delete)}
        </Button>
      )}
    </div>
  );
}
