/*
 * Checks which messages are mere greetings, in English and Chinese; "history" starts with "hi" yet
 * must fail, as must bare punctuation.
 */
import { expect, test } from "vitest";
import { isGreetingOnly } from "./isGreetingOnly";

test.each(["Hello!", "heyyyy", "hi there 👋", "can you hear me?", "你好呀", "哈喽"])(
  "%j only greets",
  (text) => {
    expect(isGreetingOnly(text)).toBe(true);
  },
);

test.each(["hello, can you help me book a flight", "你好，几点了", "you", "?!", "history"])(
  "%j is no greeting",
  (text) => {
    expect(isGreetingOnly(text)).toBe(false);
  },
);
