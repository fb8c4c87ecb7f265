import { clsx } from "clsx";
import { CircleAlert } from "lucide-react";
import type { ReactNode } from "react";
import { Link, type To } from "react-router";
import { useText } from "@/core/language/useText";
import { texts } from "../texts";
import { formatListDate } from "./listFormat";

interface ConversationRowProps {
  avatar: ReactNode;
  title: string;
  /** Follows the title and is never cut off. */
  tag?: ReactNode;
  preview: string;
  time: string | null;
  unread?: boolean;
  /** A text of the user's has not left the device, which matters more than the preview. */
  unsent?: boolean;
  /** Where a tap leads, or what it does. */
  open: To | (() => void);
  /** Stands at the end of the preview's line, outside the pressable part. */
  control?: ReactNode;
  className?: string;
}

/** The one layout of every line of the messages list. */
export function ConversationRow({
  avatar,
  title,
  tag,
  preview,
  time,
  unread,
  unsent,
  open,
  control,
  className,
}: ConversationRowProps) {
  const t = useText();
  // The title is the control, and its ::after stretches it over the whole row.
  const opener = {
    className:
      "flex min-w-0 items-center gap-1.5 text-left outline-none after:absolute after:inset-0 after:rounded-card after:-outline-offset-2 after:outline-accent focus-visible:after:outline-2",
    children: (
      <>
        <span className="truncate font-semibold text-base">{title}</span> {tag}
      </>
    ),
  };

  return (
    <li
      className={clsx(
        "group relative flex items-center gap-3 rounded-card px-2.5 py-2.5 transition-colors hover:bg-fill active:bg-fill",
        className,
      )}
    >
      {avatar}
      <div className="min-w-0 flex-1">
        <div className="flex items-center justify-between gap-3">
          {typeof open === "function" ? (
            <button type="button" onClick={open} {...opener} />
          ) : (
            <Link to={open} {...opener} />
          )}
          {time && (
            <time
              dateTime={time}
              className={clsx(
                "shrink-0 text-xs tabular-nums",
                unread ? "font-medium text-accent" : "text-subtle",
              )}
            >
              {formatListDate(time)}
            </time>
          )}
        </div>
        <div className="flex h-7 items-center gap-2">
          {unsent ? (
            <p className="flex min-w-0 flex-1 items-center gap-1 font-medium text-danger text-sm">
              <CircleAlert aria-hidden className="size-4 shrink-0" />
              {t(texts.notSent)}
            </p>
          ) : (
            <p className={clsx("min-w-0 flex-1 truncate text-sm", unread ? "text-fg" : "text-muted")}>
              {preview}
            </p>
          )}
          {unread && (
            <span
              role="img"
              aria-label={t(texts.unread)}
              className="size-2.5 shrink-0 rounded-full bg-accent"
            />
          )}
          {control}
        </div>
      </div>
    </li>
  );
}
