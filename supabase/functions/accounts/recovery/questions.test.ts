import { expect, test } from "vitest";
import type { AccountFacts } from "./facts.ts";
import { chooseQuestions, readAnswer } from "./questions.ts";

const neverSignedIn: AccountFacts = {
  userId: "someone",
  language: null,
  isAdministrator: false,
  changedHands: false,
  secretPhone: null,
  signedUpAt: new Date("2026-03-09T20:00:00Z"),
  signUpWay: "code",
  chosePassword: false,
  boundInApp: false,
  lastSignInAt: null,
  lastUserAgent: null,
  lastTransferAmount: null,
  transferCount: 0,
  lastChatPartner: null,
  chatCount: 0,
};

const accepted = (facts: Partial<AccountFacts>) =>
  Object.fromEntries(
    chooseQuestions({ ...neverSignedIn, ...facts }).map(({ id, accepted }) => [id, accepted]),
  );

test("an account that has done nothing still yields four questions, and a date holds in every time zone", () => {
  expect(accepted({})).toEqual({
    sign_up_way: ["code"],
    chat_count: ["0"],
    transfer_count: ["0"],
    sign_up_date: ["2026-3-9", "2026-3-10"],
  });
  expect(Object.keys(accepted({ signUpWay: "biometric", lastSignInAt: new Date() }))).toEqual([
    "sign_up_date",
    "sign_in_date",
    "own_password",
    "chat_count",
  ]);
});

test.each([
  ["(iPhone; CPU iPhone OS 18_0 like Mac OS X) Version/18.0 Mobile/15E148 Safari/604.1", "iphone", "safari"],
  ["(iPhone; CPU iPhone OS 18_0 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148", "iphone", "app"],
  ["(Linux; Android 15; Pixel 9; wv) Chrome/130.0 Mobile Safari/537.36", "android", "app"],
  ["(Windows NT 10.0; Win64; x64) Chrome/130.0 Safari/537.36 Edg/130.0", "windows", "edge"],
  ["(Macintosh; Intel Mac OS X 10_15_7) Chrome/130.0 Safari/537.36", "mac", "chrome"],
])("%s is %s with %s", (lastUserAgent, device, browser) => {
  expect(accepted({ lastUserAgent })).toMatchObject({ device: [device], browser: [browser] });
});

test.each([
  ["sign_in_date", "2026年3月9日", "2026-3-9"],
  ["sign_in_date", " ２０２６０３０９ ", "2026-3-9"],
  ["transfer_amount", "1,200.50 Quon", "1200.5"],
  ["chat_partner", "Zumi: 21150 000001", "21150000001"],
  ["device", "我的安卓手机", "android"],
  // Listing every option must not pass for the right one.
  ["device", "iPhone or Android", ""],
  ["sign_up_way", "password code", ""],
  ["transfer_amount", "5 10 20", ""],
])("%s: %j reads as %j", (id, typed, read) => {
  expect(readAnswer(id, typed)).toBe(read);
});
