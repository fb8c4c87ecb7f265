/*
 * Checks that stored rows become the right contacts and threads, and that day labels change at
 * local midnight.
 */
import { expect, test } from "vitest";
import { formatRelativeDay } from "./contacts/formatRelativeDay";
import { latestByContact, threadWith, toEntries } from "./entries";
import { OUTSIDE_PLATFORMS } from "./platforms";

const [, telegram] = OUTSIDE_PLATFORMS;

/**
 * The minute must be a single digit, because a 0 is already written before it. A string is stored
 * as it is, which lets a row hold broken JSON.
 */
const row = (minute: number, content: object | string) => ({
  id: String(minute),
  conversation_id: "inbox",
  content: typeof content === "string" ? content : JSON.stringify(content),
  created_at: `2027-01-01T10:0${minute}:00+00:00`,
});

test("contacts and threads are rebuilt from one platform's rows, with ids compared as text", () => {
  const entries = toEntries(
    telegram,
    [
      row(5, { telegram_chat_id: "7", text: "seven" }),
      row(4, "not JSON"),
      row(1, { telegram_chat_id: 42, text: "question" }),
    ],
    [
      row(6, { platform: "line", to_external_id: "42", text: "elsewhere" }),
      row(5, { platform: "telegram", to_external_id: "7", text: "at the same time" }),
      row(2, { platform: "telegram", to_external_id: "42", text: "answer" }),
    ],
  );
  // Both entries of contact 7 are from minute 5, and the notification stays because only a later
  // time replaces it. For 42, minute 2 replaces minute 1.
  expect(latestByContact(entries).map(({ text }) => text)).toEqual(["seven", "answer"]);
  expect(threadWith("42", entries).map(({ kind, text }) => `${kind} ${text}`)).toEqual([
    "in question",
    "out answer",
  ]);
});

// Local dates are used because the labels are cut at local midnight.
test.each([
  [new Date(2027, 0, 10, 0, 0), "00:00"],
  [new Date(2027, 0, 9, 0, 0), "Yesterday"],
  [new Date(2027, 0, 8, 23, 0), "1d ago"],
  [new Date(2027, 0, 5, 8, 0), "5d ago"],
])("on the morning of 10 January, %s is %s", (time, shown) => {
  expect(formatRelativeDay(time.toISOString(), new Date(2027, 0, 10, 9, 0)).en).toBe(shown);
});
