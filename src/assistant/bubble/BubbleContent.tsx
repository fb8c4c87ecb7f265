import { clsx } from "clsx";
import type { ReactNode } from "react";
import { ownMedia } from "@/core/backend/ownMedia";
import { bubbleStyle } from "@/core/chat/bubbleStyle";
import { useSeen } from "@/ui/actions/useSeen";
import { linkAddresses } from "./linkAddresses";
import { OutsidePicture } from "./OutsidePicture";
import { renderMiniMarkdown } from "./renderMiniMarkdown";
import { pictureFrame, SentPicture } from "./SentPicture";

interface BubbleContentProps {
  mine: boolean;
  content: string;
  late?: boolean;
  grows?: boolean;
  compact?: boolean;
  contentType?: string;
  mediaUrl?: string | null;
  aspectRatio?: number;
}

/** In less, a browser leaves out the button for the full screen. */
const NARROWEST_VIDEO = "12.75rem";

/** A text that has not grown for so long is taken to be complete. */
const COMPLETE_AFTER_MS = 1000;

/** A screen reader would read it from its beginning at each word that arrives. So it meets the text once that is complete. */
function GrowingText({ text, children }: { text: string; children: ReactNode }) {
  const isComplete = useSeen(text, COMPLETE_AFTER_MS);
  return (
    <div aria-hidden={!isComplete} className="contents">
      {children}
    </div>
  );
}

export function BubbleContent({
  mine,
  content,
  late,
  grows,
  compact,
  contentType,
  mediaUrl,
  aspectRatio,
}: BubbleContentProps) {
  if (contentType === "image" && mediaUrl) {
    if (!ownMedia(mediaUrl)) return <OutsidePicture address={mediaUrl} mine={mine} />;
    return <SentPicture address={mediaUrl} aspectRatio={aspectRatio} />;
  }

  const preload = ownMedia(mediaUrl) ? "metadata" : "none";
  if (contentType === "video" && mediaUrl) {
    const frame = pictureFrame(aspectRatio);
    return (
      <figure
        style={{ width: `max(${frame.width}, ${NARROWEST_VIDEO})` }}
        className="max-w-full overflow-hidden rounded-card border bg-surface"
      >
        {/* biome-ignore lint/a11y/useMediaCaption: a sent video has no captions */}
        <video
          controls
          playsInline
          preload={preload}
          src={mediaUrl}
          style={{ aspectRatio: frame.aspectRatio }}
          className="w-full bg-black"
        />
        {content && <figcaption className="wrap-anywhere px-3 py-2 text-sm">{content}</figcaption>}
      </figure>
    );
  }

  if (contentType === "voice" && mediaUrl) {
    // biome-ignore lint/a11y/useMediaCaption: a voice message has no transcript
    return <audio controls preload={preload} src={mediaUrl} className="h-11 w-64 max-w-full" />;
  }

  const text = (
    <div
      dir="auto"
      className={clsx(
        bubbleStyle(mine),
        "wrap-anywhere whitespace-pre-wrap [&_a]:underline [&_a]:underline-offset-2",
        !mine && "[&_a]:text-accent",
        "[&_code]:rounded [&_code]:bg-fill-strong [&_code]:px-1 [&_code]:text-sm [&_hr+br]:hidden [&_hr]:my-2 [&_hr]:border-line-strong",
        compact ? "min-h-8 px-3 py-1.5 text-sm" : "min-h-9 px-3.5 py-2 text-body",
        late && "animate-late",
      )}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: the converter escapes the text before it adds its few tags
      dangerouslySetInnerHTML={{ __html: linkAddresses(renderMiniMarkdown(content)) }}
    />
  );
  return grows ? <GrowingText text={content}>{text}</GrowingText> : text;
}
