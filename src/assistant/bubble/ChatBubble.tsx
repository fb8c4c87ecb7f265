import { clsx } from "clsx";
import { Clock } from "lucide-react";
import type { ReactNode } from "react";
import { MyAIAvatar } from "@/core/avatar/MyAIAvatar";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { formatDate } from "@/core/format/dates";
import { useText } from "@/core/language/useText";
import { BubbleContent } from "./BubbleContent";
import { texts } from "./texts";

interface ChatBubbleProps {
  /** "user" stands on the right; any other role on the left, behind an avatar. */
  role: string;
  content: string;
  /** Another text is about to replace the content, which shows only if that takes long. */
  late?: boolean;
  /** The content has just begun to arrive. This must not change. */
  grows?: boolean;
  compact?: boolean;
  senderName?: string;
  timestamp?: string | number | Date;
  /** Not stored yet, which is shown in place of the time. */
  pending?: boolean;
  /** Goes on under a bubble of the same author, whose name and avatar stand for both. */
  follows?: boolean;
  /** "image" and "voice" draw `mediaUrl`, "system" is a centred pill, and anything else is text. */
  contentType?: string;
  mediaUrl?: string | null;
  /** The width of a picture or a video divided by its height. */
  aspectRatio?: number;
  avatarUrl?: string | null;
  /** A name, drawn as its initial, or an emoji. Without it and without a picture, My AI's mark. */
  avatarLabel?: string;
  onAvatarClick?: () => void;
  /** Stands above the bubble, beside the sender's name. */
  tag?: ReactNode;
  /** Takes the bubble's place, keeping its side, avatar and time. */
  children?: ReactNode;
}

export function ChatBubble({
  role,
  senderName,
  timestamp,
  pending,
  follows,
  avatarUrl,
  avatarLabel,
  onAvatarClick,
  tag,
  children,
  ...body
}: ChatBubbleProps) {
  const t = useText();
  if (body.contentType === "system") {
    return (
      <p className="wrap-anywhere mx-auto w-fit max-w-[85%] rounded-card bg-fill px-3 py-1 text-center text-muted text-xs">
        {body.content}
      </p>
    );
  }

  const mine = role === "user";
  const name = mine || follows ? undefined : senderName;
  // Side and colour say it to the eye alone.
  const unseenName = !follows && !name && (mine ? t(texts.you) : avatarLabel || "My AI");
  // A line's time stands beside it, so that more lines fit on a phone.
  const isLine = !children && !body.mediaUrl;
  const time = timestamp === undefined ? null : new Date(timestamp);
  return (
    <div className={clsx("flex items-start gap-2", mine && "justify-end")}>
      {!mine && follows && <span className="w-8 shrink-0" />}
      {!mine && !follows && (
        <button
          type="button"
          aria-label={t(texts.openProfile)}
          disabled={!onAvatarClick}
          onClick={() => onAvatarClick?.()}
          className="touch-target relative mt-0.5 flex shrink-0 rounded-full"
        >
          {avatarUrl || avatarLabel ? (
            <UserAvatar size="sm" src={avatarUrl} name={avatarLabel} />
          ) : (
            <MyAIAvatar size="sm" />
          )}
        </button>
      )}
      <div
        className={clsx(
          "relative flex min-w-0 flex-col gap-1",
          isLine ? "max-w-[88%]" : "max-w-[80%]",
          mine ? "items-end" : "items-start",
        )}
      >
        {unseenName && <span className="sr-only">{t(texts.says(unseenName))}</span>}
        {(name || tag) && (
          <div className="flex max-w-full items-center gap-2 px-1 text-muted text-xs">
            {name && <span className="truncate font-medium">{name}</span>}
            {tag}
          </div>
        )}
        <div
          className={clsx(
            "flex max-w-full gap-1",
            isLine ? "items-end" : "flex-col",
            isLine && mine && "flex-row-reverse",
            !isLine && (mine ? "items-end" : "items-start"),
          )}
        >
          {children ?? <BubbleContent mine={mine} {...body} />}
          {pending && (
            // Most messages are stored before this shows, and then it would only flicker.
            <span className="shrink-0 px-1 pb-1 text-2xs text-subtle [animation:fade-in_180ms_500ms_backwards]">
              <Clock aria-hidden className="size-3" />
              <span className="sr-only">{t(texts.sending)}</span>
            </span>
          )}
          {!pending && time && !Number.isNaN(time.getTime()) && (
            <time
              dateTime={time.toISOString()}
              title={formatDate(time, "mediumDateTime")}
              className={clsx("shrink-0 px-1 text-2xs text-subtle tabular-nums", isLine && "pb-1")}
            >
              {formatDate(time, "clock", "en-GB")}
            </time>
          )}
        </div>
      </div>
    </div>
  );
}
