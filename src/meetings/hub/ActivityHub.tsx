import { useQuery } from "@tanstack/react-query";
import { CalendarPlus, LogIn, type LucideIcon, Plus } from "lucide-react";
import type { ReactNode } from "react";
import { useAuth } from "@/core/auth/AuthProvider";
import { EmptyPast, HiddenPastNotice } from "@/core/auth/HiddenPast";
import { signInPath } from "@/core/auth/signInPath";
import { useFormatDate } from "@/core/format/useFormatDate";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { StateMessage } from "@/ui/frame/StateMessage";
import { ActivityStatusBadge } from "../session/ActivityStatusBadge";
import { formatMeetingNumber } from "../session/meetingNumber";
import { detailsPath } from "../session/paths";
import type { SessionKind } from "../session/session";
import { hostedSessionsQuery } from "./api";
import { textRule, texts } from "./texts";

interface ActivityHubProps {
  sessionType: SessionKind;
  title: Text;
  emoji: string;
  /** Of the rows. */
  icon: LucideIcon;
  scheduleLabel: Text;
  /** Further buttons. */
  children?: ReactNode;
  /** The way to another page that the user may have been looking for. */
  alternative?: ReactNode;
}

export function ActivityHub({
  sessionType,
  title,
  emoji,
  icon,
  scheduleLabel,
  children,
  alternative,
}: ActivityHubProps) {
  const t = useText(textRule);
  const { user } = useAuth();
  return (
    <Page title={`${emoji} ${t(title)}`}>
      <div className="flex flex-wrap gap-3 *:flex-auto sm:*:flex-none">
        <ButtonLink to={`/home/activity/new?type=${sessionType}`} variant="brand" icon={Plus}>
          {t(scheduleLabel)}
        </ButtonLink>
        {children}
      </div>
      {alternative}
      <Section title={t(texts.mine)}>
        {user ? (
          <HostedSessions userId={user.id} kind={sessionType} icon={icon} />
        ) : (
          <StateMessage
            icon={LogIn}
            title={t(texts.signInToSee)}
            action={
              <ButtonLink to={signInPath()} variant="soft">
                {t(texts.signIn)}
              </ButtonLink>
            }
          />
        )}
      </Section>
    </Page>
  );
}

function HostedSessions({ userId, kind, icon }: { userId: string; kind: SessionKind; icon: LucideIcon }) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  const query = useQuery(hostedSessionsQuery(userId, kind));
  return (
    <QueryView query={query} empty={<EmptyPast icon={CalendarPlus} title={t(texts.none)} />}>
      {(sessions) => (
        <>
          <HiddenPastNotice />
          <ListGroup>
            {sessions.map(({ id, title, status, scheduled_at, meeting_number }) => (
              <ListRow
                key={id}
                to={detailsPath(id)}
                icon={icon}
                chevron={false}
                title={
                  <span className="flex items-center justify-between gap-3">
                    <span className="line-clamp-2">{title || t(texts.untitled)}</span>
                    <ActivityStatusBadge status={status} inList />
                  </span>
                }
                description={
                  <>
                    {formatDate(scheduled_at, "monthDayTime")} ·{" "}
                    <span className="whitespace-nowrap">#{formatMeetingNumber(meeting_number)}</span>
                  </>
                }
              />
            ))}
          </ListGroup>
        </>
      )}
    </QueryView>
  );
}
