import { expect, test } from "vitest";
import type { Mail } from "../_shared/ports/gmail.ts";
import { keepsTo } from "./delegateRules.ts";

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
