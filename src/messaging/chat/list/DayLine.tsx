import { memo } from "react";
import { serverNow } from "@/core/async/serverClock";
import type { ChatMessage } from "@/core/chat/messages";
import type { Instant } from "@/core/format/dates";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { texts } from "./texts";

type Dated = Pick<ChatMessage, "created_at">;

const dayOf = (instant: Instant) => new Date(instant).toDateString();

/** Whether a message is the first of its day. A chat that began today needs no date. */
export const beginsDay = ({ created_at }: Dated, above: Dated | undefined): boolean =>
  dayOf(created_at) !== dayOf(above?.created_at ?? serverNow());

export const isToday = ({ created_at }: ChatMessage): boolean => dayOf(created_at) === dayOf(serverNow());

/** Beside a message stands only its hour. Writing a date takes so long that a long chat cannot do it at each change. */
export const DayLine = memo(function DayLine({ day, today }: { day: string; today: boolean }) {
  const t = useText();
  const formatDate = useFormatDate();
  return (
    // The browser keeps in place what it finds first, which must be a message.
    <time dateTime={day} className="mx-auto py-1 text-muted text-xs [overflow-anchor:none]">
      {today ? t(texts.today) : formatDate(day, "mediumDate")}
    </time>
  );
});
