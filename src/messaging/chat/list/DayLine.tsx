import { serverNow } from "@/core/async/serverClock";
import type { ChatMessage } from "@/core/chat/messages";
import type { Instant } from "@/core/format/dates";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { texts } from "./texts";

const dayOf = (instant: Instant) => new Date(instant).toDateString();

/** Whether a message is the first of its day. A chat that began today needs no date. */
export const beginsDay = ({ created_at }: ChatMessage, above: ChatMessage | undefined): boolean =>
  dayOf(created_at) !== dayOf(above?.created_at ?? serverNow());

/** Beside a message stands only its hour. */
export function DayLine({ day }: { day: string }) {
  const t = useText();
  const formatDate = useFormatDate();
  return (
    // The browser keeps in place what it finds first, which must be a message.
    <time dateTime={day} className="mx-auto py-1 text-muted text-xs [overflow-anchor:none]">
      {dayOf(day) === dayOf(serverNow()) ? t(texts.today) : formatDate(day, "mediumDate")}
    </time>
  );
}
