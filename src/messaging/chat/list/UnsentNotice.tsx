import { CircleAlert } from "lucide-react";
import { useEffect, useState } from "react";
import { toast } from "sonner";
import type { ChatMessage } from "@/core/chat/messages";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { confirm } from "@/ui/overlays/confirm";
import { senderOf } from "../../send/chatSender";
import { isDiscardable, outgoingMessages } from "../../send/outgoingMessages";
import { texts } from "./texts";

/** Most pictures are there sooner, and would only make the list jump. */
const SLOW_UPLOAD_MS = 2000;

function DiscardButton({ message }: { message: ChatMessage }) {
  const t = useText();

  async function discard() {
    if (!(await confirm({ title: t(texts.deleteQuestion), confirmLabel: t(texts.delete), danger: true })))
      return;
    // It may have gone out while the question stood there, and wait for My AI's answer alone.
    const status = outgoingMessages.get().find((outgoing) => outgoing.message.id === message.id)?.status;
    if (!status || status === "unanswered" || status === "talk") toast.info(t(texts.sentMeanwhile));
    else senderOf(message.conversation_id, message.sender_id).discard(message.id);
  }

  return (
    <Button variant="link" size="sm" className="text-muted! text-xs!" onClick={discard}>
      {t(texts.delete)}
    </Button>
  );
}

/** Stands under a text that could not be stored. */
export function UnsentNotice({ message }: { message: ChatMessage }) {
  const t = useText();
  const sender = senderOf(message.conversation_id, message.sender_id);
  return (
    <div className="-mt-1.5 flex items-center justify-end gap-1.5 text-danger text-xs">
      <CircleAlert aria-hidden className="size-3.5" />
      {t(texts.notSent)}
      <Button variant="link" size="sm" className="px-1 text-xs!" onClick={sender.retry}>
        {t(texts.tryAgain)}
      </Button>
      {isDiscardable(message) && <DiscardButton message={message} />}
    </div>
  );
}

/** Stands under a picture or file whose upload takes long: it may be the wrong one, and nothing takes it back later. */
export function UploadNotice({ message }: { message: ChatMessage }) {
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSlow(true), SLOW_UPLOAD_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    isSlow && (
      <div className="-mt-1.5 flex justify-end">
        <DiscardButton message={message} />
      </div>
    )
  );
}
