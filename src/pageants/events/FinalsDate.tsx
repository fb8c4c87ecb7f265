/*
 * Shows the day of an event's finals beside a calendar icon. The date is formatted first and then
 * set into the translated sentence, so each language places it itself.
 */
import { CalendarDays } from "lucide-react";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { texts } from "./texts";

export function FinalsDate({ at }: { at: string }) {
  const t = useText();
  const formatDate = useFormatDate();
  return (
    <p className="flex items-center gap-1.5 text-muted text-sm tabular-nums">
      <CalendarDays aria-hidden className="size-4" />
      {t(texts.finals(formatDate(at, "date")))}
    </p>
  );
}
