/*
 * Draws one item of the messages list by filling in ConversationRow, which owns the layout. What
 * both kinds have in common is prepared first; then `kind` decides on avatar, tag and the way to
 * open. A chat opens by a link to its address, an AI thread through the callback, and deleting is
 * left to the caller for both.
 */
import { MessageCircle, Trash2 } from "lucide-react";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { type AIThread, aiThreadColor, aiThreadTypeIcon } from "../../threads/aiThread";
import type { ChatListRow } from "../chatRows";
import type { MessagesListItem } from "../listItems";
import { texts } from "../texts";
import { ConversationRow } from "./ConversationRow";
import { GroupAvatar } from "./GroupAvatar";
import { nameInitial } from "./listFormat";
import { MarkAvatar } from "./MarkAvatar";

const PERSON_COLOR = "#22c55e";

/**
 * The order matters: a picture wins over everything, and a group must be caught before the
 * initial, which is meant for a person.
 */
function ChatAvatar({ chat: { avatar_url, type, title } }: { chat: ChatListRow }) {
  if (avatar_url) return <UserAvatar src={avatar_url} name={title} size="lg" className="size-13" />;
  if (type === "group") return <GroupAvatar />;
  return <MarkAvatar color={PERSON_COLOR}>{nameInitial(title)}</MarkAvatar>;
}

interface ItemRowProps {
  item: MessagesListItem;
  /**
   * Reaches the row of a chat only; the branch for AI threads does not use it.
   */
  unsent: boolean;
  onOpenThread: (thread: AIThread) => void;
  onDelete: () => void;
}

/** A chat or an AI thread. */
export function ItemRow({ item, unsent, onOpenThread, onDelete }: ItemRowProps) {
  const t = useText();
  // The subtitle is an empty text, not null, when there is nothing to quote, hence `||`. A cleared
  // chat, whose preview is null, ends up with the "no preview" text this way.
  const shared = {
    title: item.title,
    preview: item.subtitle || t(texts.noPreview),
    time: item.last_message_at,
    // Hundreds of rows cost only as much as those on the screen. The first ones would be laid out twice for it.
    className: "[contain-intrinsic-size:auto_3.25rem] nth-[n+13]:[content-visibility:auto]",
  };
  // One element for both branches. It must go in as `control`, which ConversationRow keeps outside
  // the link or button that opens the row.
  const deleteButton = (
    <IconButton
      size="sm"
      label={t(texts.deleteConversation)}
      icon={Trash2}
      // With a mouse it slides in when the row is pointed at or focused.
      className="-mr-2 text-subtle transition-all hover:text-danger pointer-fine:not-group-focus-within:not-group-hover:-mr-10 pointer-fine:not-group-focus-within:not-group-hover:opacity-0"
      onClick={onDelete}
    />
  );

  // This check also narrows `item.raw` to a chat row here, and to an AI thread below.
  if (item.kind === "chat") {
    // The address needs this id, not `item.id` with its "chat:" prefix. A group of 3 is tagged
    // (3); a count of 0 gives no tag.
    const { id, type, member_count } = item.raw;
    return (
      <ConversationRow
        {...shared}
        avatar={<ChatAvatar chat={item.raw} />}
        tag={
          type === "group" &&
          member_count > 0 && <span className="text-sm text-subtle tabular-nums">({member_count})</span>
        }
        unread={item.unread}
        unsent={unsent}
        open={`/home/messages/chat/${id}`}
        control={deleteButton}
      />
    );
  }

  // A function as `open` makes ConversationRow draw a button instead of a link. The avatar is an
  // initial on the colour of the thread's type, and the type's small icon follows the title.
  const { Mark, color } = aiThreadTypeIcon(item.raw.type);
  return (
    <ConversationRow
      {...shared}
      avatar={<MarkAvatar color={aiThreadColor(item.raw.type)}>{nameInitial(item.title)}</MarkAvatar>}
      tag={<Mark aria-hidden color={color} className="size-3.5 shrink-0" />}
      open={() => onOpenThread(item.raw)}
      control={
        <>
          <MessageCircle aria-hidden className="size-4 shrink-0 text-subtle" />
          {deleteButton}
        </>
      }
    />
  );
}
