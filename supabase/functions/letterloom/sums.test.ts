import { beforeAll, expect, test } from "vitest";
import { staysWithin } from "./sums.ts";

const CAP_USD = 100;

// The first text waits for the words of fifty languages.
beforeAll(() => void staysWithin(CAP_USD, "Noon?"), 60_000);

test.each([
  "Noon?",
  "Room 1200 at 12?",
  "Lunch on March 5th, 12:30 pm, or on 2026-03-06?",
  "We won! See you at the real finals, all of you.",
  "3月5日12点一起吃饭？",
  "Déjeuner à midi ?",
  "It is $40 in May",
  "Shall we meet for two hours?",
  "¿Nos vemos a las tres?",
  "That makes $99.99.",
  "How lovely! On 28 Dec 2026 at 12:50, Sam <sam85@example.com> wrote: Noon? Tel. +49 170 1234567",
  "The price is 60 dollars, and US$40 for the bag",
])("%j is answered", (text) => {
  expect(staysWithin(CAP_USD, text)).toBe(true);
});

test.each([
  // Dollars above the cap, alone or together.
  "$100.01",
  "1,200 USD",
  "$60 now and $60 later",
  "$60 each, for all of us",
  "$60 a night for a week",
  "over $99",
  "$60 and sixty more",
  // Other currencies.
  "10.000 €",
  "10 000 €",
  "AUD 50000",
  "500000 JPY",
  "₹50000",
  "9000 CHF",
  "HK$50",
  "$50 AUD",
  "$50 Canadian",
  "R$ 5.000",
  "kr 50 000",
  "1 BTC",
  "２万円",
  // Other figures.
  "$2k",
  "$2 k",
  "$5 lakh",
  "$5 тыс",
  "$5 000",
  "$5.000",
  "$5'000",
  "$1e6",
  "50000 by Friday",
  "٥٠٠٠ ريال",
  "5\u200b0\u200b0\u200b0 francs",
  "Transfer it for room 5000",
  "+5 000 000 yen",
  "½ m",
  // Words.
  "five thousand dollars",
  "FIVE Thousand",
  "fifty pounds",
  "twenty grand",
  "fіfty dоllars",
  "zwei Millionen Euro",
  "cinq mille euros",
  "пять тысяч рублей",
  "五千元",
  "兩萬塊",
  "दो लाख रुपये",
  "fifty EUR",
  "fifty won",
  "pięćdziesiąt złotych",
  "zweihundertfünfzig Franken",
  "quinientos",
  "dos mil",
  "五百刀",
  "ห้าสิบบาท",
  "Did you pay the invoice?",
])("%j goes to the owner", (text) => {
  expect(staysWithin(CAP_USD, text)).toBe(false);
});
