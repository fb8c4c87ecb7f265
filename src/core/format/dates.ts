import type { Text } from "../language/text";

export type Instant = string | number | Date;

export const DATE_LOCALE: Text = { en: "en-US", zh: "zh-CN" };

const DAY = { year: "numeric", month: "numeric", day: "numeric" } as const;
const MINUTE = { hour: "2-digit", minute: "2-digit" } as const;

const DATE_FORMS = {
  /** 3/1/2026 */
  date: DAY,
  /** 3/1/2026, 8:05 PM */
  dateTime: { ...DAY, hour: "numeric", minute: "numeric" },
  /** Mar 1, 2026, 08:05 PM GMT+8, for readers in other time zones, and in countries where 3/1 is in January. */
  zonedDateTime: { ...DAY, month: "short", ...MINUTE, timeZoneName: "short" },
  /** 3/1/2026, 8:05:00 PM, for the consoles. */
  timestamp: { ...DAY, hour: "numeric", minute: "numeric", second: "numeric" },
  /** Mar 1, 2026 */
  mediumDate: { dateStyle: "medium" },
  /** Mar 1, 2026, 8:05 PM */
  mediumDateTime: { dateStyle: "medium", timeStyle: "short" },
  /** Mar 1, 08:05 PM, and of another year as below. */
  monthDayTime: { month: "short", day: "numeric", ...MINUTE },
  /** Mar 1, 2026, 08:05 PM */
  yearDayTime: { ...DAY, month: "short", ...MINUTE },
  /** 03/01, 08:05 PM */
  shortDayTime: { month: "2-digit", day: "2-digit", ...MINUTE },
  /** 08:05 PM */
  time: MINUTE,
  /** 20:05 */
  clock: { ...MINUTE, hourCycle: "h23" },
} satisfies Record<string, Intl.DateTimeFormatOptions>;

export type DateForm = keyof typeof DATE_FORMS;

/** In the device's time zone and, without a `locale`, its locale. Empty for what is no date. */
export function formatDate(instant: Instant, form: DateForm, locale?: string): string {
  const date = new Date(instant);
  const isOfOtherYear = date.getFullYear() !== new Date().getFullYear();
  const shown = form === "monthDayTime" && isOfOtherYear ? "yearDayTime" : form;
  return Number.isNaN(date.getTime()) ? "" : date.toLocaleString(locale, DATE_FORMS[shown]);
}

/** The value of a `datetime-local` input, such as 2026-03-01T20:00. Empty for no date. */
export function toDateTimeLocal(instant: Instant | null | undefined): string {
  const date = new Date(instant ?? Number.NaN);
  if (Number.isNaN(date.getTime())) return "";
  return new Date(date.getTime() - date.getTimezoneOffset() * 60_000).toISOString().slice(0, 16);
}
