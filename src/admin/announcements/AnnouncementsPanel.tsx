import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Section } from "@/ui/frame/Section";
import { RefreshButton, RemoveButton } from "../panelKit/controls/buttons";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { MetaLine, RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { AnnouncementForm } from "./AnnouncementForm";
import { type Announcement, announcementsQuery, isOpen, publishDraft, revokeAnnouncement } from "./api";
import { audienceOf, filterSchema } from "./audience";
import { SeverityBadge } from "./SeverityBadge";
import { refusals, texts } from "./texts";

export default function AnnouncementsPanel() {
  const t = useConsoleText();
  const announcements = useQuery(announcementsQuery);
  const [writing, setWriting] = useState(false);
  return (
    <Section
      title={t(texts.heading)}
      action={
        <div className="flex items-center gap-1">
          <RefreshButton query={announcements} />
          <Button size="sm" icon={Plus} aria-expanded={writing} onClick={() => setWriting(!writing)}>
            {t(texts.new)}
          </Button>
        </div>
      }
    >
      <div hidden={!writing}>
        <AnnouncementForm onRestored={() => setWriting(true)} onSaved={() => setWriting(false)} />
      </div>
      <QueryList cards query={announcements} empty={texts.none}>
        {(announcement) => <AnnouncementCard key={announcement.id} announcement={announcement} />}
      </QueryList>
    </Section>
  );
}

function AnnouncementCard({ announcement }: { announcement: Announcement }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  const { id, status, severity, ends_at } = announcement;
  const { allUsers, countries, minLevel } = audienceOf(
    filterSchema.safeParse(announcement.target_filter).data ?? {},
  );
  const publish = useConsoleAction({ run: () => publishDraft(id), done: texts.published, refusals });
  const revoke = useConsoleAction({ run: () => revokeAnnouncement(id), done: texts.revoked, refusals });
  return (
    <RecordCard
      title={announcement.title}
      description={<p className="line-clamp-2">{announcement.body}</p>}
      actions={
        isOpen(announcement) && (
          <>
            <RemoveButton action={revoke} label={texts.revoke} question={texts.confirmRevoke} />
            {status === "draft" && (
              <Button size="sm" loading={publish.isPending} onClick={() => publish.mutate()}>
                {t(texts.publish)}
              </Button>
            )}
          </>
        )
      }
    >
      <MetaLine>
        <SeverityBadge severity={severity} />
        <Badge variant={status === "live" ? "success" : "outline"}>{status}</Badge>
        {date(announcement.created_at, "timestamp")}
        {/* Whoever publishes a colleague's draft has not seen its form. */}
        <span>
          {allUsers
            ? t(texts.allUsers)
            : [countries, minLevel && `≥ ${minLevel}`].filter(Boolean).join(" · ")}
        </span>
        {ends_at && <span>{t(texts.until(date(ends_at, "timestamp")))}</span>}
      </MetaLine>
    </RecordCard>
  );
}
