/*
 * Reads the metadata of a meeting invitation and words its title, time and number for display.
 * Reading comes first and yields plain strings, which the formatters then take one by one.
 */
import * as z from "zod/mini";
import { formatDate } from "@/core/format/dates";
import { type Text, untranslated } from "@/core/language/text";
import { noticeField } from "./noticeField";

const metadataSchema = z.object({
  host_zumi_number: noticeField,
  title: noticeField,
  scheduled_at: noticeField,
  meeting_number: noticeField,
  meeting_password: noticeField,
  note: noticeField,
  session_id: noticeField,
});

type MeetingInvitationMetadata = z.infer<typeof metadataSchema>;

export const readInvitation = (metadata: object | null): MeetingInvitationMetadata =>
  metadataSchema.parse(metadata ?? {});

/** By the kind of session. */
export const DEFAULT_TITLES = {
  meeting: { en: "New video meeting", zh: "新视频会议" },
  livestream: { en: "New livestream", zh: "新直播" },
  competition: { en: "New competition", zh: "新比赛" },
  education: { en: "New class", zh: "新课堂" },
};

/** A title that the host left at its default was stored in the host's language, and is shown in the reader's. */
export function invitationTitle(stored: string): Text {
  // Trimmed before comparing, so " New livestream " still matches its default. A title of the
  // host's own is returned the same for both languages.
  const title = stored.trim();
  if (!title) return DEFAULT_TITLES.meeting;
  return (
    Object.values(DEFAULT_TITLES).find(({ en, zh }) => title === en || title === zh) ?? {
      en: title,
      zh: title,
    }
  );
}

export function formatInvitationTime(scheduledAt: string): Text {
  const time = new Date(scheduledAt);
  // What cannot be parsed as a date is shown as it was stored.
  if (Number.isNaN(time.getTime())) return untranslated(scheduledAt);
  // `getMonth` counts from 0, so March is 2 and needs the added 1.
  const day = `${time.getFullYear()}年${time.getMonth() + 1}月${time.getDate()}日`;
  return { en: formatDate(time, "mediumDateTime"), zh: `${day} ${formatDate(time, "clock", "zh-CN")}` };
}

/**
 * Without the g flag only the first nine digits in a row are split: "M-12345678901" becomes "M-123
 * 456 78901". Shorter runs stay whole.
 */
export const groupMeetingNumber = (number: string) => number.replace(/(\d{3})(\d{3})(\d{3})/, "$1 $2 $3");
