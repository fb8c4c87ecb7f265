/*
 * Provides the outer parts of a room's screen: a full-height column, a bar for its top and a bar
 * for its controls. The two bars keep their height, so whatever stands between them in the column
 * has to take up the remaining space and shrink when it is short.
 */
import { clsx } from "clsx";
import { ArrowLeft, Users } from "lucide-react";
import type { ReactNode } from "react";
import type { Text } from "@/core/language/text";
import { IconButton } from "@/ui/actions/IconButton";
import { Badge } from "@/ui/content/Badge";
import { ToastShelf } from "@/ui/overlays/ToastShelf";
import { texts } from "./texts";

/** Fills the window, and is dark in both themes. */
export function RoomFrame({ className, children }: { className?: string; children: ReactNode }) {
  return (
    <main className={clsx("dark flex h-full flex-col bg-canvas pt-safe text-fg", className)}>{children}</main>
  );
}

interface RoomBarProps {
  /** The screen's own picker of texts. */
  t: (text: Text) => string;
  title: string;
  /**
   * Arrives ready to show, such as "5/10"; the bar adds only the spoken explanation.
   */
  headCount: string;
  onLeave: () => void;
  /** Buttons. On a phone they take a row of their own. */
  children?: ReactNode;
}

export function RoomBar({ t, title, headCount, onLeave, children }: RoomBarProps) {
  // The header wraps, so on narrow screens the full-width buttons drop to a second row. On wider
  // ones the head count is moved behind them, although it comes earlier in the markup.
  return (
    <header className="flex shrink-0 flex-wrap items-center gap-x-2 py-1 pr-3 pl-1 sm:gap-x-3">
      <IconButton label={t(texts.back)} icon={ArrowLeft} className="-mr-1 text-fg" onClick={onLeave} />
      <Badge variant="danger">
        <span className="size-1.5 animate-pulse rounded-full bg-danger" />
        LIVE
      </Badge>
      <h1 className="min-w-0 flex-1 truncate text-title">{title}</h1>
      <Badge
        // Whoever does not see the pictures hears that someone came or left.
        role="status"
        variant="secondary"
        icon={Users}
        title={t(texts.headCount)}
        className="sm:order-last"
      >
        <span className="sr-only">{t(texts.headCount)} </span>
        {headCount}
      </Badge>
      {children && (
        <div className="flex portrait:flex-wrap items-center gap-2 pl-2 max-sm:w-full max-sm:pb-1">
          {children}
        </div>
      )}
    </header>
  );
}

/**
 * The toast shelf stands directly before the footer, so a screen needs this bar to have that
 * shelf.
 */
export function ControlBar({ children }: { children: ReactNode }) {
  return (
    <>
      <ToastShelf />
      <footer className="flex shrink-0 items-center justify-center gap-[min(0.75rem,3vw)] px-3 pt-3 pb-safe-3">
        {children}
      </footer>
    </>
  );
}
