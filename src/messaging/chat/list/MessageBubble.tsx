import { Flame } from "lucide-react";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { ChatBubble } from "@/assistant/bubble/ChatBubble";
import { useExclusive } from "@/core/async/useExclusive";
import { BURN_TTL_SECONDS } from "@/core/chat/conventions";

interface MessageBubbleProps {
  isMine: boolean;
  content: string;
  late?: boolean;
  grows?: boolean;
  contentType?: string;
  mediaUrl?: string | null;
  aspectRatio?: number;
  pending?: boolean;
  follows?: boolean;
  senderName?: string;
  showSender: boolean;
  avatarUrl?: string | null;
  avatarLabel?: string;
  createdAt: string;
  burn: boolean;
  /** Whether it only leads to what there is to see. */
  isLink?: boolean;
  onBurned: () => void;
  onOpenBurning: () => Promise<boolean>;
  /** It is drawn, and its time runs. */
  onBurning?: () => void;
  onAvatarClick?: () => void;
  /** Drawn in place of the content. */
  children?: ReactNode;
}

/** So long, a link can be followed: the file behind it is there for longer. */
const LINK_TTL_SECONDS = 60;

/** So long, a reader waits for words that they can read. */
const LATE_TTL_SECONDS = 15;

/**
 * A bubble that can burn: the user's own 5 s after it is drawn, another's 5 s after the tap that reveals it, or after its
 * translation has come.
 */
export function MessageBubble({
  isMine,
  senderName,
  showSender,
  createdAt,
  burn,
  isLink,
  onBurned,
  onOpenBurning,
  onBurning,
  children,
  ...bubble
}: MessageBubbleProps) {
  const [revealed, setRevealed] = useState(false);
  const [opening, run] = useExclusive();
  const burning = burn && (isMine || revealed);
  const textSeconds = bubble.late ? LATE_TTL_SECONDS : BURN_TTL_SECONDS;
  const seconds = isLink && !isMine ? LINK_TTL_SECONDS : textSeconds;
  const fire = useEffectEvent(onBurned);
  const tellOfBurning = useEffectEvent(() => onBurning?.());

  // biome-ignore lint/correctness/useExhaustiveDependencies: a translation takes time to read, too
  useEffect(() => {
    if (!burning) return;
    tellOfBurning();
    const timer = setTimeout(() => fire(), seconds * 1000);
    return () => clearTimeout(timer);
  }, [burning, seconds, bubble.content]);

  return (
    <ChatBubble
      {...bubble}
      role={isMine ? "user" : "other"}
      senderName={showSender ? senderName : undefined}
      timestamp={createdAt}
      tag={
        burning && (
          <span className="flex items-center gap-0.5 font-medium text-warning">
            <Flame aria-hidden className="size-3" />
            burn
          </span>
        )
      }
    >
      {burn && !burning ? (
        <button
          type="button"
          disabled={opening}
          onClick={() => run(async () => setRevealed(await onOpenBurning()))}
          className="flex min-h-11 items-center gap-2 rounded-card rounded-tl-md border border-warning/40 bg-warning-soft px-3.5 py-2 text-left font-medium text-sm text-warning disabled:opacity-45"
        >
          <Flame aria-hidden className="size-4 shrink-0" />
          Tap to view · burns after read
        </button>
      ) : (
        children
      )}
    </ChatBubble>
  );
}
