/*
 * Renders the pinned My AI entry through the shared conversation row, whether or not the chat
 * exists yet. With a chat it shows that chat's preview, time and unread state and opens by path.
 * Without one it shows a fixed introduction, and a tap creates the chat instead.
 */
import { clsx } from "clsx";
import { Phone, Pin, Sparkles } from "lucide-react";
import { useExclusive } from "@/core/async/useExclusive";
import { useOpenMyAIChat } from "@/core/chat/useOpenMyAIChat";
import { useText } from "@/core/language/useText";
import { gestureMicStore } from "@/core/voice/gestureMic";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import type { ChatListRow } from "../chatRows";
import { previewText } from "../preview";
import { texts } from "../texts";
import { ConversationRow } from "./ConversationRow";

/** Stands for the user's My AI chat, which the first tap creates. */
export function PinnedMyAIRow({ chat, unsent }: { chat: ChatListRow | undefined; unsent: boolean }) {
  const t = useText();
  const createChat = useOpenMyAIChat();
  // `creating` makes the row pulse while the first creation runs. A chat that exists opens by its
  // path and does not pass through `runCreate`.
  const [creating, runCreate] = useExclusive();

  // A chat whose `last_message_preview` is null or empty gets the same introduction as no chat at
  // all, while its time and unread state still come from the chat.
  return (
    <ConversationRow
      className={clsx(
        "mb-1.5 border border-accent/20 bg-linear-to-r from-accent/10 to-transparent",
        creating && "animate-pulse",
      )}
      avatar={
        <span
          aria-hidden
          className="flex size-13 shrink-0 items-center justify-center rounded-full bg-brand text-white shadow-glow"
        >
          <Sparkles className="size-6" />
        </span>
      }
      title="My AI"
      tag={
        <Badge variant="secondary" icon={Pin} className="px-1.5 py-0 text-2xs">
          {t(texts.pinned)}
        </Badge>
      }
      preview={t(chat?.last_message_preview ? previewText(chat.last_message_preview) : texts.myAIPreview)}
      time={chat?.last_message_at ?? null}
      unread={chat?.unread}
      unsent={unsent}
      open={chat ? `/home/messages/chat/${chat.id}` : () => runCreate(createChat)}
      control={
        <Button
          size="sm"
          icon={Phone}
          title={t(texts.aiCallHint)}
          className="min-h-7 rounded-full px-2.5 shadow-none"
          onClick={gestureMicStore.openWithGestureMic}
        >
          AI Call
        </Button>
      }
    />
  );
}
