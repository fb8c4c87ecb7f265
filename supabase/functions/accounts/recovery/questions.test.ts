import { expect, test } from "vitest";
import { madeUpLike } from "./decoy.ts";
import type { AccountFacts } from "./facts.ts";
import { chooseQuestions, readAnswer } from "./questions.ts";

const newcomer: AccountFacts = {
  userId: "someone",
  language: null,
  secretPhone: null,
  hasReferrer: false,
  topUpCount: 0,
  signedUpAt: new Date("2026-03-09T20:00:00Z"),
  isOneTap: false,
  chosePassword: false,
  boundInApp: false,
  lastSignInAt: new Date("2026-04-01T05:00:00Z"),
  lastUserAgent: null,
  lastTransferAmount: null,
  lastChatPartner: null,
  chatCount: 0,
};

const accepted = (facts: Partial<AccountFacts>) =>
  Object.fromEntries(chooseQuestions({ ...newcomer, ...facts }).map(({ id, accepted }) => [id, accepted]));

test("an account that has done nothing still yields four questions, and a date holds in every time zone", () => {
  expect(accepted({})).toEqual({
    sign_up_date: ["2026-3-9", "2026-3-10"],
    sign_in_date: ["2026-3-31", "2026-4-1"],
    device: ["other"],
    browser: ["other"],
  });
});

const sociable = { lastTransferAmount: "42", lastChatPartner: ["Mei"], chatCount: 1 };

test.each<[Partial<AccountFacts>, string]>([
  [{ ...sociable, secretPhone: "+61412345678" }, "phone sign_up_date sign_in_date device"],
  [
    { ...sociable, lastTransferAmount: null, boundInApp: true },
    "chat_partner sign_up_date sign_in_date device",
  ],
  [{ boundInApp: true }, "sign_up_date sign_in_date device chat_count"],
  [{ hasReferrer: true }, "sign_in_date device browser chat_count"],
  [{ hasReferrer: true, boundInApp: true }, "sign_in_date device chat_count top_up_count"],
])("a quiz has four questions, at most one of them known to others (%$)", (facts, ids) => {
  expect(Object.keys(accepted(facts)).join(" ")).toBe(ids);
});

test("a made-up quiz asks what its model is asked, with answers of its own", () => {
  const answers: Partial<AccountFacts>[] = [
    { secretPhone: "+61412345678" },
    { lastTransferAmount: "42" },
    { lastChatPartner: ["Mei"] },
    { hasReferrer: true },
    { isOneTap: true },
    { boundInApp: true },
  ];
  for (let mask = 0; mask < 2 ** answers.length; mask++) {
    const model = Object.assign({ ...newcomer }, ...answers.filter((_, bit) => mask & (2 ** bit)));
    const [own, madeUp] = [model, madeUpLike(model, "00ff".repeat(16))].map(chooseQuestions);
    expect(madeUp?.map(({ id }) => id)).toEqual(own?.map(({ id }) => id));
    expect(madeUp?.[0]?.accepted).not.toEqual(own?.[0]?.accepted);
  }
});

test("an amount is accepted as each country writes it", () => {
  const { transfer_amount } = accepted({ lastTransferAmount: "1500.0000" });
  for (const typed of ["1500", "1,500", "1.500", "1 500,00"])
    expect(transfer_amount).toContain(readAnswer("transfer_amount", typed));
  expect(accepted({ lastTransferAmount: "12.5000" }).transfer_amount).toEqual(["12.5"]);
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
  ["sign_in_date", "٢٠٢٦/٣/٩", "2026-3-9"],
  ["transfer_amount", "1,200.50 Quon", "1200.5"],
  ["transfer_amount", "12,50", "12.5"],
  ["transfer_amount", "五十", "50"],
  ["chat_partner", "Zumi: 21150 000001", "21150000001"],
  ["device", "我的安卓手机", "android"],
  // Listing every option must not pass for the right one.
  ["device", "iPhone or Android", ""],
  ["browser", "Chrome or another", ""],
  ["transfer_amount", "5 10 20", ""],
])("%s: %j reads as %j", (id, typed, read) => {
  expect(readAnswer(id, typed)).toBe(read);
});
