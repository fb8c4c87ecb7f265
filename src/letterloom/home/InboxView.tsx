/*
 * Lists the newest threads under three figures, with a link to the mail settings below. One query
 * delivers the threads and the counts together, and it repeats by itself while there is work to
 * wait for. The parent says through isPulling whether mail is being fetched, which affects both
 * the polling and what an empty list looks like.
 */
import { useQuery } from "@tanstack/react-query";
import { Settings } from "lucide-react";
import { EmptyPast, HiddenPastNotice } from "@/core/auth/HiddenPast";
import { awaitsOwner } from "@/core/chat/answeredMail";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { ListGroup } from "@/ui/content/ListRow";
import { LoadingState } from "@/ui/frame/LoadingState";
import { QueryView } from "@/ui/frame/QueryView";
import { Figures } from "../Figures";
import { inboxQuery, LISTED_THREADS } from "./api";
import { ThreadRow } from "./ThreadRow";
import { texts } from "./texts";

export function InboxView({ userId, isPulling }: { userId: string; isPulling: boolean }) {
  const t = useText();
  // While pulling, the query repeats every 3 seconds. Otherwise the interval follows the pending
  // work with the fewest failures: counts 0 and 4 give 3 seconds, 2 and 4 give 60 seconds, and no
  // work stops the polling.
  const inbox = useQuery(inboxQuery(userId, isPulling));
  // Unread and auto are counted in the database, but the action figure covers only the listed
  // threads, at most 50. An empty list shows the loading state during a pull and the empty notice
  // afterwards. The closing note appears at exactly 50 threads, since a full list may have been
  // cut off.
  return (
    <>
      <QueryView query={inbox}>
        {({ threads, unread, auto }) => (
          <>
            <Figures
              figures={[
                { label: t(texts.unread), value: unread },
                {
                  label: t(texts.action),
                  value: threads.filter(awaitsOwner).length,
                  className: "text-danger",
                },
                { label: t(texts.auto), value: auto, className: "text-success" },
              ]}
            />
            {threads.length > 0 && <HiddenPastNotice />}
            {threads.length === 0 && isPulling ? (
              <LoadingState />
            ) : (
              <ListGroup>
                {threads.map((thread) => (
                  <ThreadRow key={thread.id} thread={thread} />
                ))}
                {threads.length === 0 && <EmptyPast title={t(texts.noMail)} />}
              </ListGroup>
            )}
            {threads.length === LISTED_THREADS && (
              <p className="text-center text-subtle text-xs">{t(texts.newestOnly)}</p>
            )}
          </>
        )}
      </QueryView>
      <ButtonLink
        to="/home/admin/me/apps-letterloom"
        variant="outline"
        icon={Settings}
        className="border-dashed"
      >
        {t(texts.settings)}
      </ButtonLink>
    </>
  );
}
