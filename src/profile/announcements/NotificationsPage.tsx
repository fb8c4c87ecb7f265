/*
 * Lists the announcements a user was meant to see, dismissed ones included, under a row that leads
 * to the chat with My AI. The account id and the profile make up the reader whose history is
 * queried. Fetching that history also marks the listed announcements as read, so opening the page
 * has a lasting effect.
 */
import { useQuery } from "@tanstack/react-query";
import { BellOff, Sparkles } from "lucide-react";
import { useExclusive } from "@/core/async/useExclusive";
import { useAuth } from "@/core/auth/AuthProvider";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { useAuthReady } from "@/core/auth/session";
import { useOpenMyAIChat } from "@/core/chat/useOpenMyAIChat";
import { formatDate } from "@/core/format/dates";
import { useText } from "@/core/language/useText";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { AnnouncementCard } from "./AnnouncementCard";
import { historyQuery } from "./api";
import { readerOf } from "./targeting";
import { texts } from "./texts";

export default function NotificationsPage() {
  const t = useText("zhAndTw");
  // Without an account the reader is null: the query then gives an empty list, and the row for the
  // chat is left out.
  const { accountId } = useAuthReady();
  // The query waits for the profile, since a reader without country and level would miss the
  // announcements aimed at them.
  const { profile, loading } = useAuth();
  const openMyAI = useOpenMyAIChat();
  const [, runOpen] = useExclusive();
  // Who is meant depends on the profile's country and level.
  const history = useQuery({
    ...historyQuery(accountId ? readerOf(accountId, profile) : null),
    enabled: !loading,
  });

  // Each entry's isDismissed is split off before the rest goes to the card. It fades the card and
  // adds the word beside the date, and no dismiss handler is passed here.
  return (
    <Page title={t(texts.notifications)} bodyClassName="gap-3">
      {accountId && (
        <ListGroup>
          <ListRow
            icon={Sparkles}
            title={t(texts.toldByMyAI)}
            description={t(texts.inMyAIChat)}
            onClick={() => runOpen(openMyAI)}
          />
        </ListGroup>
      )}
      <QueryView query={history} empty={<EmptyPast icon={BellOff} title={t(texts.none)} />}>
        {(announcements) =>
          announcements.map(({ isDismissed, ...announcement }) => (
            <AnnouncementCard key={announcement.id} announcement={announcement} faded={isDismissed}>
              <p className="mt-2 flex justify-between gap-3 text-muted text-xs">
                <time dateTime={announcement.created_at}>
                  {formatDate(announcement.created_at, "dateTime")}
                </time>
                {isDismissed && <i>{t(texts.dismissed)}</i>}
              </p>
            </AnnouncementCard>
          ))
        }
      </QueryView>
    </Page>
  );
}
