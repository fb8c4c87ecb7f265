/*
 * Pins how invitations and LINE notices turn stored values into shown ones, mainly for input that
 * is padded, empty or malformed.
 */
import { expect, test } from "vitest";
import { formatInvitationTime, groupMeetingNumber, invitationTitle } from "./invitation";
import { readLineNotice } from "./lineNotice";

// A default stored in either language yields both; an empty title falls back to the meeting.
test.each([
  [" New livestream ", "New livestream", "新直播"],
  ["新课堂", "New class", "新课堂"],
  ["", "New video meeting", "新视频会议"],
  ["Budget", "Budget", "Budget"],
])("the title %j", (stored, en, zh) => {
  expect(invitationTitle(stored)).toEqual({ en, zh });
});

test.each([
  ["123456789", "123 456 789"],
  ["M-12345678901", "M-123 456 78901"],
  ["12345678", "12345678"],
])("the meeting number %s", (number, shown) => {
  expect(groupMeetingNumber(number)).toBe(shown);
});

test("an invitation's time is local, and what is no time stays as it is", () => {
  // Built from local parts and read back as local, so it holds in any time zone. Month 2 is March.
  expect(formatInvitationTime(new Date(2027, 2, 4, 9, 5).toISOString()).zh).toBe("2027年3月4日 09:05");
  expect(formatInvitationTime("after lunch")).toEqual({ en: "after lunch", zh: "after lunch" });
});

test("a LINE notice that is not JSON is its own text, and the metadata says the rest", () => {
  // The open brace makes the text look a little like JSON without being valid.
  expect(readLineNotice({ content: "Hi {", metadata: { line_user_id: "U1", timestamp: 5 } })).toEqual({
    text: "Hi {",
    contact: "U1",
    time: 5,
  });
});
