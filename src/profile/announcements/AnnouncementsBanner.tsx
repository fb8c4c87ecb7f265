import { clsx } from "clsx";
import { useState } from "react";
import { Link, useLocation } from "react-router";
import { useAuth } from "@/core/auth/AuthProvider";
import { isChatPath } from "@/core/chat/paths";
import { useText } from "@/core/language/useText";
import { AnnouncementCard } from "./AnnouncementCard";
import { AnnouncementsLine } from "./AnnouncementsLine";
import { type Reader, readerOf } from "./targeting";
import { texts } from "./texts";
import { useAnnouncements } from "./useAnnouncements";

/** The live announcements meant for the signed-in user. Guests see none. */
export function AnnouncementsBanner() {
  const { user, profile } = useAuth();
  if (!user || user.is_anonymous) return null;
  return <Announcements key={user.id} {...readerOf(user.id, profile)} />;
}

function Announcements(reader: Reader) {
  const t = useText();
  const { shown, hasHistory, dismiss } = useAnnouncements(reader);
  const { pathname } = useLocation();
  const inChat = isChatPath(pathname);
  const [openedOn, setOpenedOn] = useState<string | null>(null);
  const isOpen = !inChat || openedOn === pathname;

  const [newest] = shown;
  if (newest) {
    return (
      <section
        aria-label={t(texts.announcements)}
        className={clsx(
          "mx-auto flex w-full max-w-page shrink-0 flex-col gap-2 px-3",
          isOpen && (inChat ? "pb-2" : "py-2"),
        )}
      >
        {inChat && (
          <AnnouncementsLine
            title={newest.title}
            count={shown.length}
            isOpen={isOpen}
            onToggle={() => setOpenedOn(isOpen ? null : pathname)}
          />
        )}
        {isOpen &&
          shown.map((announcement) => (
            <AnnouncementCard
              key={announcement.id}
              announcement={announcement}
              onDismiss={() => dismiss(announcement.id)}
            />
          ))}
      </section>
    );
  }
  return (
    hasHistory && (
      <Link
        to="/home/notifications"
        className="shrink-0 self-center px-4 pt-2 pb-1 text-subtle text-xs hover:text-fg"
      >
        {t(texts.viewHistory)}
      </Link>
    )
  );
}
