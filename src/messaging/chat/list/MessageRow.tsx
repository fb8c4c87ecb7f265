/*
 * Picks the component that draws a message, by its content type and, for a system line, by its
 * metadata. Cards for notices and intents stand alone, while the rest goes to OrdinaryRow, with a
 * notice below it when sending has failed or takes long. The small rows for a newcomer and for a
 * task's state are drawn here as well.
 */
import { ListTodo } from "lucide-react";
import { memo } from "react";
import { ChatBubble } from "@/assistant/bubble/ChatBubble";
import { useText } from "@/core/language/useText";
import { EmailNoticeCard } from "../../cards/notices/EmailNoticeCard";
import { LineNoticeCard } from "../../cards/notices/LineNoticeCard";
import { MeetingInvitationCard } from "../../cards/notices/MeetingInvitationCard";
import { carriesFile } from "../../send/outgoingFiles";
import { isHeld } from "../../send/useOutgoing";
import { IntentRow } from "./IntentRow";
import { OrdinaryRow, type RowProps } from "./OrdinaryRow";
import { texts } from "./texts";
import { UnsentNotice, UploadNotice } from "./UnsentNotice";

/** Draws a message by its kind. Every kind that is a card has its case here. */
export const MessageRow = memo(function MessageRow(props: RowProps) {
  // memo compares the props one by one, so a row is skipped only if its caller passes the same
  // objects and callbacks again.
  const { message, delivery, me, replies } = props;
  // Other system lines, which name no added user, fall through to the default case and are drawn
  // as ordinary rows.
  if (message.content_type === "system" && message.metadata?.added_user_id) return <NewcomerRow {...props} />;
  switch (message.content_type) {
    case "intent":
      return <IntentRow {...props} />;
    case "task_state":
      return <TaskStateRow />;
    case "email_notification":
      return <EmailNoticeCard message={message} />;
    case "line_notification":
      return <LineNoticeCard message={message} replies={replies} />;
    case "meeting_invitation":
      return <MeetingInvitationCard content={message.metadata} isMine={message.sender_id === me} />;
    // An unknown content type ends here too. The upload notice needs both a message still being
    // sent and a file in it, so a plain text on its way gets none.
    default:
      return (
        <>
          <OrdinaryRow {...props} />
          {isHeld(delivery) && <UnsentNotice message={message} />}
          {delivery === "sending" && carriesFile({ message }) && <UploadNotice message={message} />}
        </>
      );
  }
});

function NewcomerRow({ message, me, sender, newcomer }: RowProps) {
  const t = useText();
  // The sender and the newcomer can both be missing, for instance before the members have loaded,
  // so either name may reach the texts as undefined.
  const adder = message.sender_id === me ? t(texts.you) : sender?.display_name;
  const isMe = message.metadata?.added_user_id === me;
  return (
    <ChatBubble
      role="other"
      contentType="system"
      content={t(isMe ? texts.addedYou(adder) : texts.added(adder, newcomer?.display_name))}
    />
  );
}

/**
 * Takes no props: each message of this kind shows the same line, and its content is not drawn.
 */
function TaskStateRow() {
  const t = useText();
  return (
    <p className="flex w-fit items-center gap-2 rounded-card border border-line-strong border-dashed px-3.5 py-2 text-muted text-sm italic">
      <ListTodo aria-hidden className="size-4" />
      {t(texts.taskState)}
    </p>
  );
}
