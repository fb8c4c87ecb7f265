/*
 * Draws one thread of the inbox as a link to its page, with an icon for the sender's role, the
 * subject, the summary and the time of the last message. How the thread was answered decides the
 * rest: a finished answer takes the badge, and otherwise the badge shows the priority.
 */
import { ANSWERED, answerLabel } from "@/core/chat/answeredMail";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { LETTERLOOM_HOME } from "../paths";
import { TintedIcon } from "../TintedIcon";
import { mailTexts } from "../texts";
import { PRIORITY_CHIPS, roleStyleOf } from "../vocabulary";
import type { Inbox } from "./api";
import { texts } from "./texts";

export function ThreadRow({ thread }: { thread: Inbox["threads"][number] }) {
  const t = useText();
  const formatDate = useFormatDate();
  const { icon, colour } = roleStyleOf(thread.sender_role);
  const answered = answerLabel(thread);
  // Only looked up when there is no answer label, so the same state is not told twice. Without an
  // entry, the line holds just the date.
  const soFar = !answered && ANSWERED.get(thread.answered_by);
  // An answer outranks the priority: an answered thread of high priority shows only the success
  // badge. A priority without an entry yields no chip, and no badge is drawn.
  const chip = answered
    ? { label: answered, tone: "success" as const }
    : PRIORITY_CHIPS[thread.ai_priority ?? ""];
  // Subject and summary fall back with || rather than ??, so an empty string gets the substitute
  // text as well as null.
  return (
    <ListRow
      to={`${LETTERLOOM_HOME}/thread/${thread.id}`}
      chevron={false}
      leading={<TintedIcon icon={icon} colour={colour} className="rounded-full" />}
      title={
        <span className="flex items-center justify-between gap-2">
          <span className="truncate">{thread.subject || t(mailTexts.noSubject)}</span>
          {chip && <Badge variant={chip.tone}>{t(chip.label)}</Badge>}
        </span>
      }
      description={
        <>
          <span className="block truncate">{thread.ai_summary || t(texts.notSummarized)}</span>
          <span className="text-subtle text-xs">
            <time dateTime={thread.last_message_at}>
              {formatDate(thread.last_message_at, "mediumDateTime")}
            </time>
            {soFar && ` · ${t(soFar)}`}
          </span>
        </>
      }
    />
  );
}
