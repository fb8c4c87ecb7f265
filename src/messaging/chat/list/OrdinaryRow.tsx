import { clsx } from "clsx";
import { lazy, useState } from "react";
import { serverNow } from "@/core/async/serverClock";
import { clipTitle, isBurnMessage, readTextForm, withoutBurnMark } from "@/core/chat/conventions";
import { type ChatMessage, isAssistantMessage } from "@/core/chat/messages";
import { OnDemand } from "@/core/shell/OnDemand";
import type { PostDestination } from "@/posts/shareIn/sharedPost";
import { RedPacketBubble } from "../../cards/money/RedPacketBubble";
import { TransferBubble } from "../../cards/money/TransferBubble";
import type { OutgoingMessage } from "../../send/outgoingMessages";
import { noteDrawn } from "../burning";
import { beginningOf } from "./beginningOf";
import { cleanAIText } from "./cleanAIText";
import { InlineActions } from "./InlineActions";
import { ContactCard, LinkCard } from "./LinkCard";
import { ListOnMallChip } from "./ListOnMallChip";
import { LongText } from "./LongText";
import { MessageBubble } from "./MessageBubble";
import { PublishTextChip } from "./PublishTextChip";
import type { ReplyGroup } from "./replyGroups";
import type { RowActions } from "./rowActions";
import type { Writer } from "./useWriters";

export interface RowProps extends RowActions {
  message: ChatMessage;
  /** Missing once the text has been stored. */
  delivery: OutgoingMessage["status"] | undefined;
  /** Whether it goes on where the message above left off. */
  follows: boolean;
  me: string;
  /** Missing until the members have loaded, and for someone whose account is gone. */
  sender: Writer | undefined;
  /** Whom a line of the group itself tells of. */
  newcomer: Writer | undefined;
  inGroup: boolean;
  inOwnMyAIChat: boolean;
  /** Null while it is awaited, and the text says nothing to its reader. */
  translation: string | null | undefined;
  /** Where the text would be posted, if My AI has written it for that. */
  postsTo: PostDestination | undefined;
  /** For the card of a notice from an outside platform. */
  replies: ReplyGroup | undefined;
}

const MadeClipActions = lazy(() => import("@/studio/review/MadeClipActions"));
const isMadeClip = ({ content_type, metadata }: ChatMessage) =>
  content_type === "video" && ["video_task", "microfilm_task"].includes(String(metadata?.source));

/** A text of My AI that is drawn so soon may still grow. */
const NEW_MS = 10_000;

/** Takes back most of the list's gap. */
const CLOSE = "-mt-2";

function bodyOf(message: ChatMessage): string {
  const content = message.content ?? "";
  if (isAssistantMessage(message) || !isBurnMessage(message)) return content;
  const text = withoutBurnMark(content);
  return text === content ? text : text.trim();
}

/** A text, picture or status line, from a person or from the assistant. */
export function OrdinaryRow({
  message,
  delivery,
  follows,
  me,
  sender,
  inGroup,
  translation,
  postsTo,
  ...actions
}: RowProps) {
  const [isNew] = useState(() => serverNow() - Date.parse(message.created_at) < NEW_MS);
  const body = bodyOf(message);
  // It burns once it has been sent.
  const burn = !delivery && isBurnMessage(message);
  const pending = delivery === "sending";

  if (isAssistantMessage(message)) {
    const offered = !message.metadata?.inline_actions_consumed && message.metadata?.inline_actions;
    return (
      <div className={clsx(follows && CLOSE)}>
        <MessageBubble
          isMine={false}
          follows={follows}
          content={cleanAIText(body)}
          grows={isNew}
          senderName="My AI"
          showSender
          createdAt={message.created_at}
          burn={burn}
          onBurned={() => actions.onBurned(message, false)}
          onOpenBurning={() => actions.onOpenBurning(message)}
          onAvatarClick={actions.onAIAvatarClick}
        />
        {offered && <InlineActions message={message} actions={offered} onUserText={actions.onUserText} />}
        {postsTo && <PublishTextChip text={cleanAIText(body)} destination={postsTo} />}
      </div>
    );
  }

  const mine = message.sender_id === me;
  const form = message.content_type === "text" ? readTextForm(body) : null;
  const isPicture = message.content_type === "image";
  const mediaUrl = message.media_url || (isPicture ? body : null);
  // Money never burns, so its cards stand outside the bubble.
  if (form?.form === "redPacket")
    return <RedPacketBubble transferId={form.transferId} isMine={mine} me={me} />;
  if (form?.form === "transfer") {
    return <TransferBubble transferId={form.transferId} isMine={mine} senderId={message.sender_id} />;
  }

  const text = translation ?? body;
  const isLong = beginningOf(text) !== text && !(isPicture && mediaUrl) && message.content_type !== "system";
  const longText = isLong ? <LongText text={text} mine={mine} /> : undefined;
  const card =
    form?.form === "file" || form?.form === "location" ? (
      <LinkCard form={form} mine={mine} />
    ) : form?.form === "contact" ? (
      <ContactCard zumiNumber={form.zumiNumber} sentAt={message.created_at} mine={mine} />
    ) : null;
  return (
    <div aria-busy={pending || undefined} className={clsx(follows && CLOSE)}>
      <MessageBubble
        follows={follows}
        isMine={mine}
        content={text}
        late={translation === null}
        contentType={message.content_type}
        mediaUrl={mediaUrl}
        aspectRatio={message.metadata?.aspect_ratio}
        pending={pending}
        senderName={sender?.display_name}
        showSender={inGroup}
        avatarUrl={sender?.avatar_url}
        avatarLabel={sender?.display_name ?? "·"}
        createdAt={message.created_at}
        burn={burn}
        isLink={card !== null}
        onBurned={() => actions.onBurned(message, mine)}
        onOpenBurning={() => actions.onOpenBurning(message)}
        onBurning={() => noteDrawn(message.id)}
        onAvatarClick={sender && !sender.isGone ? () => actions.onAvatarClick(sender) : undefined}
      >
        {card ?? longText}
      </MessageBubble>
      {mine && isMadeClip(message) && mediaUrl && (
        <div className="mt-1.5 flex min-h-9 justify-end">
          <OnDemand>
            <MadeClipActions
              videoUrl={mediaUrl}
              title={clipTitle(text)}
              taskId={String(message.metadata?.task_id)}
            />
          </OnDemand>
        </div>
      )}
      {mine && isPicture && mediaUrl && message.metadata?.source === "image_task" && (
        <div className="mt-1.5 flex justify-end">
          <ListOnMallChip message={message} pictureUrl={mediaUrl} />
        </div>
      )}
    </div>
  );
}
