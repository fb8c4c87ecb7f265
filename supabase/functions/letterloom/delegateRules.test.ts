import { expect, test } from "vitest";
import type { Mail } from "../_shared/ports/gmail.ts";
import { firstGuess } from "./classification.ts";
import { keepsTo } from "./delegateRules.ts";
import { threadPrompt } from "./prompts.ts";
import { snippetOf } from "./threads.ts";

const rules = {
  cap_usd: 40,
  forbidden_keywords: ["Contract", "合同"],
  blacklist_contacts: ["muted@example.com"],
  own_addresses: ["me@gmail.com"],
};
const plain: Mail = {
  id: "m1",
  from: "Bob <bob@example.com>",
  to: [],
  subject: "Lunch",
  text: "Room 1200 at 12?",
  receivedAt: new Date("2026-03-02"),
  isUnread: true,
  isOutgoing: false,
  isAutomatic: false,
  reference: "",
};

test.each<[Partial<Mail>, boolean]>([
  [{}, true],
  [{ text: "It is $40 in May" }, true],
  [{ text: "It is $40.01" }, false],
  [{ text: "Send 1,200 USD" }, false],
  [{ text: "Only $2k" }, false],
  [{ text: "一共３万元" }, false],
  [{ subject: "The CONTRACT" }, false],
  [{ text: "请看合同" }, false],
  [{ from: "Muted <Muted@Example.com>" }, false],
  [{ from: "me@gmail.com" }, false],
  [{ from: "no-reply@shop.example" }, false],
  [{ from: "a@example.com, b@example.com" }, false],
  [{ isAutomatic: true }, false],
  [{ isOutgoing: true }, false],
])("a mail with %j is answered: %s", (mail, expected) => {
  expect(keepsTo(rules, [{ ...plain, ...mail }])).toBe(expected);
});

test("a mail of megabytes is left to the owner", () => {
  expect(keepsTo(rules, [{ ...plain, text: "Noon? ".repeat(1e6) }])).toBe(false);
});

/** One that took seconds would hold up everybody's mail. */
test.each(["\n", " ", "\t\n", "1", "1 ", "+1", "A1", "a", "a ", "$1", "<", "一点", "三月", "百"])(
  "95 KB of %j are read at once",
  (run) => {
    const mail = { ...plain, text: `${run.repeat(95_000 / run.length)}x` };
    const began = process.threadCpuUsage();
    for (const read of [(mail: Mail) => keepsTo(rules, [mail]), firstGuess, snippetOf]) read(mail);
    threadPrompt([mail], "");
    expect(process.threadCpuUsage(began).user / 1000).toBeLessThan(2500);
  },
);
