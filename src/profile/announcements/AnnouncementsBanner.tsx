/*
 * Shows a signed-in user's live announcements, or a link to the history when nothing is left to
 * show but something was dismissed before. The outer component picks out the user; the inner one
 * builds a reader from the profile, reads the banner for it and lays it out. On chat pages and in
 * low windows a single line stands in for the cards until it is opened.
 */
import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { ChevronDown } from "lucide-react";
import { useCallback, useState } from "react";
import { Link, useLocation } from "react-router";
import { useAuth } from "@/core/auth/AuthProvider";
import { isChatPath } from "@/core/chat/paths";
import { useText } from "@/core/language/useText";
import { useFirstScreenShown } from "@/core/shell/firstScreen";
import { LOW_WINDOW, useMedia } from "@/ui/useMedia";
import { watchSight } from "@/ui/watchSight";
import { AnnouncementCard } from "./AnnouncementCard";
import { AnnouncementsLine } from "./AnnouncementsLine";
import { bannerQuery, dismiss } from "./api";
import { readerOf } from "./targeting";
import { texts } from "./texts";

/** The live announcements meant for the signed-in user. Guests see none. */
export function AnnouncementsBanner() {
  const { user } = useAuth();
  // The key remounts the inner component when the account changes, so a banner opened by one user
  // does not stay open for the next.
  return user && !user.is_anonymous && <Announcements key={user.id} userId={user.id} />;
}

/** A failed read shows nothing new: the banner never gets in a page's way. */
function Announcements({ userId }: { userId: string }) {
  const t = useText();
  const { profile, loading } = useAuth();
  const firstScreenShown = useFirstScreenShown();
  // Country and level are null until the profile is there. The query does not run while it loads,
  // yet the device's copy is found by user id alone and can already be shown.
  const reader = readerOf(userId, profile);
  // Who is meant depends on the profile's country and level.
  const { data: banner } = useQuery({ ...bannerQuery(reader), enabled: firstScreenShown && !loading });
  const { pathname } = useLocation();
  const isLow = useMedia(LOW_WINDOW);
  const inOneLine = isChatPath(pathname) || isLow;
  // Holds a path, not a flag, so moving to another page closes the banner without an effect:
  // opened on /a, it is closed on /b.
  const [openedOn, setOpenedOn] = useState<string | null>(null);
  const isOpened = openedOn === pathname;
  const isOpen = !inOneLine || isOpened;
  const toggle = () => setOpenedOn(isOpened ? null : pathname);

  // True while the marker after the last card is out of sight, so the cards overflow the height
  // limit. The button then appears, and stays while opened, or there would be no way to close the
  // taller box.
  const [endsBelow, setEndsBelow] = useState(false);
  // Kept stable because React detaches and reattaches a ref callback whose identity changes, which
  // would restart the watching on every render.
  const watchEnd = useCallback(
    (end: HTMLElement | null) => watchSight(end, (inSight) => setEndsBelow(!inSight)),
    [],
  );

  if (!banner) return null;
  const { shown, hasHistory } = banner;
  // The list comes newest first, so its first entry titles the line; an empty list falls through
  // to the history link.
  const [newest] = shown;
  if (newest) {
    return (
      <section
        aria-label={t(texts.announcements)}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: a long announcement must scroll by keyboard too
        tabIndex={0}
        className={clsx(
          // One that cannot be dismissed leaves the page its room, however long it is.
          isOpened ? "max-h-[60dvh]" : "max-h-[25dvh]",
          "mx-auto flex w-full max-w-page shrink-0 flex-col gap-2 overflow-y-auto px-3 -outline-offset-2 *:shrink-0",
          isOpen && (inOneLine ? "pb-2" : "py-2"),
        )}
      >
        {inOneLine && (
          <AnnouncementsLine title={newest.title} count={shown.length} isOpen={isOpen} onToggle={toggle} />
        )}
        {isOpen &&
          shown.map((announcement) => (
            <AnnouncementCard
              key={announcement.id}
              announcement={announcement}
              onDismiss={() => dismiss(reader, announcement.id)}
            />
          ))}
        <div ref={watchEnd} className="-mt-2 h-px" />
        {!inOneLine && (endsBelow || isOpened) && (
          <button
            type="button"
            aria-label={t(texts.showAll)}
            aria-expanded={isOpened}
            onClick={toggle}
            className="group touch-target sticky bottom-0 flex size-7 items-center justify-center self-end rounded-full border border-line-strong bg-raised text-muted shadow-card"
          >
            <ChevronDown aria-hidden className="size-4 transition-transform group-aria-expanded:rotate-180" />
          </button>
        )}
      </section>
    );
  }
  return (
    hasHistory && (
      <Link
        to="/home/notifications"
        className="low:hidden shrink-0 self-center px-4 pt-2 pb-1 text-subtle text-xs hover:text-fg"
      >
        {t(texts.viewHistory)}
      </Link>
    )
  );
}
