import { clsx } from "clsx";
import { type UIEvent, useRef, useState } from "react";
import { Outlet, useLocation } from "react-router";
import { useBottomNavHidden } from "@/core/shell/bottomNav";
import { AnnouncementsBanner } from "@/profile/announcements/AnnouncementsBanner";

const FOLD_AFTER_PX = 24;

/** The announcements over the routed page. Pages scroll themselves, so the announcements fold away as they do. */
export function ContentArea() {
  const { pathname } = useLocation();
  const hasBottomNav = !useBottomNavHidden();
  const banner = useRef<HTMLDivElement>(null);
  const [foldedOn, setFoldedOn] = useState<string | null>(null);
  const folded = foldedOn === pathname;
  if (foldedOn !== null && !folded) setFoldedOn(null);

  function followScroll({ target, currentTarget }: UIEvent) {
    // A dialog's events come here too, and so do those of a row that scrolls sideways.
    if (!(target instanceof Element) || !currentTarget.contains(target)) return;
    const overflow = target.scrollHeight - target.clientHeight;
    if (overflow === 0) return;
    // A page that would fit into the room gained could never be scrolled back to unfold them.
    const staysScrollable = overflow > (banner.current?.scrollHeight ?? 0) + FOLD_AFTER_PX;
    // A chat rests at its end, and counts backwards from there.
    const distance = Math.abs(target.scrollTop);
    if (distance < 1) setFoldedOn(null);
    else if (distance > FOLD_AFTER_PX && staysScrollable) setFoldedOn(pathname);
  }

  return (
    <main
      className={clsx(
        "flex min-h-0 flex-1 flex-col overflow-y-auto overflow-x-hidden [--safe-top:0px]",
        hasBottomNav && "[--safe-bottom:0px]",
      )}
    >
      <div
        className={clsx(
          "grid shrink-0 transition-[grid-template-rows,visibility] duration-200 ease-glide",
          folded ? "invisible grid-rows-[0fr]" : "grid-rows-[1fr]",
        )}
      >
        <div ref={banner} className="flex flex-col overflow-hidden">
          <AnnouncementsBanner />
        </div>
      </div>
      {/* The minimum keeps a page usable under a tall stack of announcements. */}
      <div className="flex min-h-3/5 flex-1 flex-col" onScrollCapture={followScroll}>
        <Outlet />
      </div>
    </main>
  );
}
