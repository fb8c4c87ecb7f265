import { groupMeetingNumber } from "@/messaging/cards/notices/invitation";
import { digitsOf } from "../../../supabase/functions/_shared/catalogues/plainDigits";

export const MEETING_NUMBER_LENGTH = 9;

/** A whole number in three groups; anything else as its bare digits. */
export function formatMeetingNumber(value: string | null | undefined): string {
  const digits = digitsOf(value ?? "");
  return digits.length === MEETING_NUMBER_LENGTH ? groupMeetingNumber(digits) : digits;
}
