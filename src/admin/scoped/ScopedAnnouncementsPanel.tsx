import { useQuery } from "@tanstack/react-query";
import { Section } from "@/ui/frame/Section";
import { SeverityBadge } from "../announcements/SeverityBadge";
import { RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { liveAnnouncementsQuery } from "./api";
import type { PanelProps } from "./scope";
import { texts } from "./texts";

export function ScopedAnnouncementsPanel({ scope }: PanelProps) {
  const t = useConsoleText();
  const date = useConsoleDate();
  const announcements = useQuery(liveAnnouncementsQuery(scope.accountId));
  return (
    <Section title={t(texts.announcements)} description={t(texts.announcementsNote)}>
      <QueryList cards query={announcements} empty={texts.noAnnouncements}>
        {({ id, title, body, severity, starts_at }) => (
          <RecordCard
            key={id}
            title={title}
            description={starts_at && date(starts_at, "timestamp")}
            aside={<SeverityBadge severity={severity} />}
          >
            <p className="wrap-anywhere line-clamp-3 text-sm">{body}</p>
          </RecordCard>
        )}
      </QueryList>
    </Section>
  );
}
