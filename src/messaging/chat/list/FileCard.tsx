/*
 * Draws a file as a link in the shape of a chat bubble: an icon, the name cut to one line, and a
 * hint that it can be opened. The address goes into the link just as the caller gives it, and
 * opens in a new tab. On the viewer's own bubble the hint keeps the bubble's text colour, since
 * the muted one is set for others' bubbles alone.
 */
import { clsx } from "clsx";
import { FileText } from "lucide-react";
import { bubbleStyle } from "@/core/chat/bubbleStyle";
import { useText } from "@/core/language/useText";
import { texts } from "./texts";

export function FileCard({ name, url, mine }: { name: string; url: string; mine: boolean }) {
  const t = useText("zhOnly");
  return (
    <a
      href={url}
      target="_blank"
      rel="noreferrer"
      className={clsx(bubbleStyle(mine), "flex w-64 items-center gap-3 p-3")}
    >
      <span
        className={clsx(
          "flex size-10 shrink-0 items-center justify-center rounded-control",
          mine ? "bg-white/20" : "bg-accent-soft text-accent",
        )}
      >
        <FileText aria-hidden className="size-5" />
      </span>
      <span className="min-w-0">
        <span className="block truncate font-medium">{name}</span>
        <span className={clsx("block text-xs", !mine && "text-muted")}>{t(texts.openFile)}</span>
      </span>
    </a>
  );
}
