import { clsx } from "clsx";
import { ownMedia } from "@/core/backend/ownMedia";
import { bubbleStyle } from "@/core/chat/bubbleStyle";
import { useText } from "@/core/language/useText";
import { webAddress } from "@/platform/text/webAddress";
import { OutsidePicture } from "./OutsidePicture";
import { renderMiniMarkdown } from "./renderMiniMarkdown";
import { texts } from "./texts";

interface BubbleContentProps {
  mine: boolean;
  content: string;
  compact?: boolean;
  contentType?: string;
  mediaUrl?: string | null;
  aspectRatio?: number;
}

const MAX_PICTURE_REM = { width: 15, height: 18 };

/** A strip of a picture stands in a frame that is still large enough to tap. */
function pictureFrame(ratio = 1) {
  const aspectRatio = Math.min(Math.max(ratio, 0.4), 4);
  return {
    aspectRatio,
    width: `${Math.min(MAX_PICTURE_REM.width, MAX_PICTURE_REM.height * aspectRatio)}rem`,
  };
}

export function BubbleContent({
  mine,
  content,
  compact,
  contentType,
  mediaUrl,
  aspectRatio,
}: BubbleContentProps) {
  const t = useText("zhOnly");

  if (contentType === "image" && mediaUrl) {
    if (!ownMedia(mediaUrl)) return <OutsidePicture address={mediaUrl} mine={mine} />;
    // The frame has its size before the picture loads, so the list does not jump.
    return (
      <a
        href={webAddress(mediaUrl)?.href}
        target="_blank"
        rel="noreferrer"
        style={pictureFrame(aspectRatio)}
        className="relative block max-w-full overflow-hidden rounded-card border bg-fill"
      >
        <img
          src={mediaUrl}
          alt={t(texts.picture)}
          loading="lazy"
          className="absolute size-full object-contain"
        />
      </a>
    );
  }

  const preload = ownMedia(mediaUrl) ? "metadata" : "none";
  if (contentType === "video" && mediaUrl) {
    return (
      <figure className="w-60 max-w-full overflow-hidden rounded-card border bg-surface">
        {/* biome-ignore lint/a11y/useMediaCaption: a sent video has no captions */}
        <video
          controls
          playsInline
          preload={preload}
          src={mediaUrl}
          className="aspect-square w-full bg-black"
        />
        {content && <figcaption className="wrap-anywhere px-3 py-2 text-sm">{content}</figcaption>}
      </figure>
    );
  }

  if (contentType === "voice" && mediaUrl) {
    // biome-ignore lint/a11y/useMediaCaption: a voice message has no transcript
    return <audio controls preload={preload} src={mediaUrl} className="h-11 w-64 max-w-full" />;
  }

  return (
    <div
      dir="auto"
      className={clsx(
        bubbleStyle(mine),
        "wrap-anywhere whitespace-pre-wrap",
        "[&_code]:rounded [&_code]:bg-fill-strong [&_code]:px-1 [&_code]:text-sm [&_hr+br]:hidden [&_hr]:my-2 [&_hr]:border-line-strong",
        compact ? "min-h-8 px-3 py-1.5 text-sm" : "min-h-9 px-3.5 py-2 text-body",
      )}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: the converter escapes the text before it adds its few tags
      dangerouslySetInnerHTML={{ __html: renderMiniMarkdown(content) }}
    />
  );
}
