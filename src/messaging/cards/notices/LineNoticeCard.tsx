/*
 * Shows a message received on LINE, the replies already sent to it, and a box to write another.
 * `readLineNotice` supplies the text, the contact and the time; `useLineReply` holds the state of
 * the box and does the drafting and sending. The received text comes first, then the replies in
 * the order given.
 */
import { Reply, Sparkles } from "lucide-react";
import { useState } from "react";
import type { ChatMessage } from "@/core/chat/messages";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Form } from "@/ui/forms/Form";
import { Textarea } from "@/ui/forms/Textarea";
import type { ReplyGroup } from "../../chat/list/replyGroups";
import { OutsideBubble } from "../../outside/OutsideBubble";
import { PlatformMark } from "../../outside/PlatformMark";
import { LINE } from "../../outside/platforms";
import { readLineNotice } from "./lineNotice";
import { NoticeFrame } from "./NoticeFrame";
import { texts } from "./texts";
import { useLineReply } from "./useLineReply";

/** A contact's message from LINE, with the answers to it and the means to write another. */
export function LineNoticeCard({ message, replies = [] }: { message: ChatMessage; replies?: ReplyGroup }) {
  const t = useText();
  // Works for JSON and plain text alike. `contact` and `time` can be undefined.
  const { text, contact, time } = readLineNotice(message);
  // The quick reply button toggles the box, and a finished draft opens it as well. The text is
  // read-only during drafting and sending, so typing cannot be overwritten by an arriving draft or
  // cleared by a finished send. Blank text disables the send button; a missing contact is caught
  // only in `send`.
  const reply = useLineReply(message, contact);
  // Kept in this component alone: ignoring writes nothing to the message, and a newly mounted card
  // starts visible again.
  const [ignored, setIgnored] = useState(false);
  // Stands after the hooks, including those inside `useLineReply`, so that their order holds once
  // the card is ignored.
  if (ignored) return null;

  return (
    <NoticeFrame
      label={t(texts.lineConversation)}
      actions={
        <>
          <Button
            variant="secondary"
            size="sm"
            icon={Reply}
            aria-expanded={reply.open}
            onClick={reply.toggle}
          >
            {t(texts.quickReply)}
          </Button>
          <Button variant="soft" size="sm" icon={Sparkles} loading={reply.drafting} onClick={reply.draft}>
            {t(texts.aiDraft)}
          </Button>
          <Button variant="ghost" size="sm" onClick={() => setIgnored(true)}>
            {t(texts.ignore)}
          </Button>
        </>
      }
    >
      <p className="flex items-center gap-2 px-3.5 pt-3 font-semibold text-sm">
        <PlatformMark platform={LINE} size="sm" />
        {t(texts.lineConversation)}
      </p>
      <div className="flex flex-col gap-2 px-3.5 pt-3 pb-2.5">
        <OutsideBubble platform={LINE} kind="in" text={text} at={time} />
        {replies.map(({ id, text, sent_at }) => (
          <OutsideBubble key={id} platform={LINE} kind="out" text={text} at={sent_at} />
        ))}
      </div>
      {reply.open && (
        <Form onSubmit={reply.send} className="animate-fade-in items-end gap-2 px-3.5 pb-3">
          <Textarea
            autoFocus
            autoGrow
            rows={2}
            className="min-h-17.5"
            aria-label={t(texts.replyOnLine)}
            placeholder={t(texts.replyOnLine)}
            value={reply.text}
            readOnly={reply.sending || reply.drafting}
            onChange={(event) => reply.setText(event.target.value)}
          />
          <Button type="submit" size="sm" loading={reply.sending} disabled={!reply.text.trim()}>
            {t(texts.send)}
          </Button>
        </Form>
      )}
    </NoticeFrame>
  );
}
