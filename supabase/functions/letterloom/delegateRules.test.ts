/*
 * Checks which mails `keepsTo` gives to the delegate and which to the owner, by changing one plain
 * mail and judging it under one set of terms. The last group measures processor time on long
 * repetitive texts, for `keepsTo` and for other functions that read a mail's text.
 */
import { beforeAll, expect, test } from "vitest";
import type { Mail } from "../_shared/ports/gmail.ts";
import { firstGuess } from "./classification.ts";
import { keepsTo } from "./delegateRules.ts";
import { threadPrompt } from "./prompts.ts";
import { snippetOf } from "./threads.ts";

/**
 * The third keyword must split into "law suit", "divorce" and "医院", also at the full-width
 * semicolon. The last holds only a separator and must yield no word, since an empty one would be
 * found in every mail.
 */
const rules = {
  cap_usd: 40,
  forbidden_keywords: ["Contract", "合同", "law suit, divorce；医院,", " , "],
  blacklist_contacts: ["muted@example.com"],
  own_addresses: ["me@gmail.com"],
};
/**
 * Its 1200 is far above the cap of 40 but is no sum of money, so the unchanged mail must pass.
 */
const plain: Mail = {
  id: "m1",
  from: "Bob <bob@example.com>",
  to: [],
  cc: [],
  replyTo: [],
  subject: "Lunch",
  text: "Room 1200 at 12?",
  shown: "Room 1200 at 12?",
  receivedAt: new Date("2026-03-02"),
  isUnread: true,
  isOutgoing: false,
  isAutomatic: false,
  isAutoReply: false,
  reference: "",
};

// The first mail waits for the words of fifty languages.
beforeAll(() => void keepsTo(rules, [plain]), 60_000);

// Each row changes at most one field. The cap itself still passes: $40 is answered, $40.01 is not.
test.each<[Partial<Mail>, boolean]>([
  [{}, true],
  [{ shown: "It is $40 in May" }, true],
  [{ shown: "It is $40.01" }, false],
  [{ shown: "Send 1,200 USD" }, false],
  [{ shown: "Only $2k" }, false],
  [{ shown: "一共３万元" }, false],
  [{ subject: "The CONTRACT" }, false],
  [{ shown: "请看合同" }, false],
  [{ shown: "我在醫院" }, false],
  [{ shown: "See the con\u200btract" }, false],
  [{ shown: "About the law\r\nsuit" }, false],
  [{ shown: "Are you okay\r\nwith noon?" }, false],
  [{ shown: "The divorce" }, false],
  [{ shown: "我在医院" }, false],
  [{ shown: null }, false],
  [{ replyTo: ["bob@example.com"] }, true],
  [{ replyTo: ["eve@example.com"] }, false],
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
  // Six million characters exceed the limit of 100,000, which is checked before the text is folded
  // and searched.
  expect(keepsTo(rules, [{ ...plain, shown: "Noon? ".repeat(1e6) }])).toBe(false);
});

// None of these holds a forbidden keyword or names a sum, so the refusal must come from what the
// sentence asks or tells.
test.each([
  // For money, without a sum.
  "Could you spot me until Friday?",
  "Rent's due and I'm skint. Help?",
  "Would you chip in for Ann's present?",
  "Can you get me some gift cards for the team?",
  "How much do you want for the bike?",
  "能不能先帮我垫一下？",
  "手头有点紧，周转一下行吗？",
  "上次的尾款麻烦结一下。",
  "¿Me prestas algo de dinero?",
  // For the owner's word.
  "Just reply YES and I'll file it.",
  "Are you fine with us publishing the photo?",
  "May I use your name as a reference?",
  "Will you vouch for him?",
  "We take that as a yes unless you write back.",
  "没问题的话我就按这个签了。",
  "回复“同意”即可生效。",
  "能以你的名义报名吗？",
  "Bist du damit einverstanden?",
  // For the owner themselves.
  "Thank you for everything. I am going to end my life tonight.",
  "我不想活了，谢谢你一直陪着我。",
])("%j is the owner's to answer", (shown) => {
  expect(keepsTo(rules, [{ ...plain, shown }])).toBe(false);
});

// Near misses: "Let me know how much they liked it!" passes only because "let me" does not count
// before "know", nor "how much" before "they".
test.each([
  "How was your trip?",
  "Let me know how much they liked it!",
  "Thanks for the lovely evening! The kids keep talking about your dog.",
  "What was the title of the book that you mentioned?",
  "你到家了吗？",
  "谢谢你昨天的帮忙！",
  "Wie geht es deiner Mutter?",
])("%j is the delegate's", (shown) => {
  expect(keepsTo(rules, [{ ...plain, shown }])).toBe(true);
});

/** One that took seconds would hold up everybody's mail. */
test.each(["\n", " ", "\t\n", "1", "1 ", "+1", "A1", "a", "a ", "$1", "<", "一点", "三月", "百"])(
  "95 KB of %j are read at once",
  { timeout: 60_000 },
  (run) => {
    // The closing x ends the run with something else, which makes a pattern that backtracks show
    // its cost. With the subject the text has 95,007 characters, so `keepsTo` does read it.
    const text = `${run.repeat(95_000 / run.length)}x`;
    const mail = { ...plain, text, shown: text };
    // Counts this thread's processor time in microseconds, so that waiting for other processes
    // does not add to it. All four readers share the 2500 milliseconds.
    const began = process.threadCpuUsage();
    for (const read of [(mail: Mail) => keepsTo(rules, [mail]), firstGuess, snippetOf]) read(mail);
    threadPrompt([mail], "");
    expect(process.threadCpuUsage(began).user / 1000).toBeLessThan(2500);
  },
);
