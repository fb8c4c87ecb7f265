import { clsx } from "clsx";
import { type ReactNode, type Ref, useRef } from "react";
import { ToastShelf } from "../overlays/ToastShelf";
import { PageHeader, type PageHeaderProps } from "./PageHeader";
import { useKeptScroll } from "./useKeptScroll";
import { useResizingKeyboard } from "./useResizingKeyboard";

/** The desktop's frame has a column of its own, which a page fills from its left edge. */
const filled = "in-data-frame-has-back:max-w-none";
const widths = {
  narrow: "max-w-narrow in-data-frame-has-back:mx-0",
  normal: clsx("max-w-page", filled),
  wide: clsx("max-w-wide", filled),
  full: "",
};

interface PageProps extends PageHeaderProps {
  /** Stays under the header while the body scrolls: a search box, tabs, filters. */
  toolbar?: ReactNode;
  /** Stays at the bottom: the page's main action. */
  footer?: ReactNode;
  width?: keyof typeof widths;
  /** A toolbar of several rows. In the desktop's frame it scrolls with the body, as every one does in a low window. */
  tallToolbar?: boolean;
  /** Drops the body's padding and gaps, for lists that run from edge to edge. */
  bleed?: boolean;
  scrollRef?: Ref<HTMLDivElement>;
  bodyClassName?: string;
  children?: ReactNode;
}

/** The frame of every screen. It fills its parent, be that the window or a pane of a shell. */
export function Page({
  toolbar,
  footer,
  width = "normal",
  tallToolbar,
  bleed,
  scrollRef,
  className,
  bodyClassName,
  children,
  ...header
}: PageProps) {
  const frame = useRef<HTMLDivElement>(null);
  useResizingKeyboard(Boolean(footer));
  useKeptScroll(frame);
  const column = clsx("mx-auto w-full", widths[width]);
  const hasHeader = !header.topLevel || Boolean(header.title || header.actions);
  return (
    <div
      data-tall-toolbar={tallToolbar || undefined}
      className={clsx("flex h-full min-h-0 min-w-0 flex-1 flex-col weak:bg-canvas pt-safe", className)}
    >
      <div
        ref={frame}
        className="flex min-h-0 flex-1 flex-col scrolls-whole:overflow-y-auto scrolls-whole:overflow-x-hidden"
      >
        <div className={clsx("shrink-0", header.title && "border-b")}>
          {hasHeader && <PageHeader {...header} className={clsx(column, filled)} />}
          {toolbar && <div className={clsx(column, "flex flex-col gap-3 px-4 pt-1 pb-3")}>{toolbar}</div>}
        </div>
        <div
          ref={scrollRef}
          // biome-ignore lint/a11y/noNoninteractiveTabindex: a page of plain text must scroll by keyboard too
          tabIndex={0}
          className="relative min-h-0 flex-1 overflow-y-auto overflow-x-hidden overscroll-contain -outline-offset-2 scrolls-whole:flex-[1_0_auto] scrolls-whole:overflow-visible"
        >
          <div
            data-body
            className={clsx(
              column,
              "flex min-h-full flex-col",
              // A notice that stands for the page stands in its middle.
              "in-data-frame-has-back:has-[>[data-state-message]:only-child]:max-w-none",
              !bleed && "weak:gap-5 weak:px-4 weak:pt-5",
              bleed ? !footer && "weak:pb-clear-0" : footer ? "weak:pb-8" : "weak:pb-clear-8",
              bodyClassName,
            )}
          >
            {children}
          </div>
        </div>
        {/* Where the rest scrolls under it, it stays. In a low window only what one writes in does. */}
        <div className="scrolls-whole:sticky bottom-0 z-sticky shrink-0 scrolls-whole:bg-canvas low:not-has-[input:not([type=file]),textarea]:contents">
          <ToastShelf className="low:sticky bottom-0 z-sticky low:order-last low:bg-canvas" />
          {footer && (
            <div className="border-t">
              <div className={clsx(column, "flex flex-col gap-2 pt-3 pr-clear-4 pb-safe-3 pl-4")}>
                {footer}
              </div>
            </div>
          )}
        </div>
      </div>
    </div>
  );
}
