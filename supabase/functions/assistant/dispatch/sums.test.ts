/*
 * Checks how amounts, settings, lending periods and video lengths are read from English and
 * Chinese sentences. Most cases pass through said, which prepares a text for one fixed speaker,
 * and paramOf, which picks one named detail from what recognise returns. The tables tell three
 * outcomes apart: a value, BLANK for an amount that is spoken of but gives no usable figure, and
 * undefined where no such detail was found. Video lengths go straight to framingOf, which takes
 * the plain text.
 */
import { expect, test } from "vitest";
import { staysWithin } from "../../letterloom/sums.ts";
import { recognise } from "./recognise.ts";
import { price } from "./slots.ts";
import { readUtterance } from "./utterance.ts";
import { framingOf } from "./video/videoBrief.ts";

const N = "21150001234";
const OTHER = "21150005678";
/**
 * The speaker keeps a single number and may sell it, so "my number" can only mean N. At 2 Quon to
 * the dollar, "500 Quon" has to come out as 250.
 */
const SPEAKER = { owned: [N], spare: [N], listed: [], quonPerUsd: 2 };
const said = (text: string) => readUtterance(text, SPEAKER);
/**
 * Gives undefined alike for a text that no rule recognises, a result without params and params
 * that lack the name. A value of 0 gets through, since only params itself is tested.
 */
const paramOf = (text: string, name: string) => {
  const { params } = recognise(said(text))?.result ?? {};
  return params && new Map(Object.entries(params)).get(name);
};

/**
 * Expected for another currency, a vague sum such as "a few hundred dollars" or a range. toBe
 * keeps it apart from undefined.
 */
const BLANK = "";

// biome-ignore format: many cases to a line
const SUMS: [sum: string, usd: number | typeof BLANK][] = [
  ["$3000", 3000], ["$3,000", 3000], ["$3 000", 3000], ["3000$", 3000], ["US$300", 300], ["USD 300", 300], ["300usd", 300],
  ["$99.50", 99.5], ["99,50 dollars", 99.5], ["$.50", 0.5], ["$3k", 3000], ["3K dollars", 3000], ["3.5k bucks", 3500], ["3k", 3000],
  ["three thousand dollars", 3000], ["two hundred and fifty dollars", 250], ["fifteen hundred dollars", 1500], ["a hundred bucks", 100],
  ["half a million dollars", 500_000], ["$2M", 2_000_000], ["two grand", 2000], ["300 dollars max", 300], ["500 Quon", 250], ["five hundred quon", 250],
  ["€200", BLANK], ["200 euros", BLANK], ["HK$500", BLANK], ["$500 CAD", BLANK], ["500 Canadian dollars", BLANK], ["300 rmb", BLANK],
  ["$5 lakh", BLANK], ["$1.500", BLANK], ["one fifty dollars", BLANK], ["$100-200", BLANK], ["a few hundred dollars", BLANK],

  ["3000美元", 3000], ["3千美元", 3000], ["三千美元", 3000], ["3万美元", 30_000], ["3.5万美元", 35_000], ["三万五美元", 35_000], ["1万5美元", 15_000],
  ["一百二十美金", 120], ["两百五十美元", 250], ["3萬美元", 30_000], ["兩千美金", 2000], ["300刀", 300], ["五百塊美金", 500], ["2,000美元", 2000], ["五百Quon", 250], ["三万", 30_000], ["3w", 30_000],
  ["1500元", BLANK], ["1500块钱", BLANK], ["三千元", BLANK], ["3000人民币", BLANK], ["3000港币", BLANK], ["300欧元", BLANK], ["3000日元", BLANK],
  ["300多美元", BLANK], ["几百美元", BLANK], ["一两百美元", BLANK], ["100到200美元", BLANK],
];

test.each(SUMS)("%s is %j dollars wherever it is said", (sum, usd) => {
  // A sum with a Chinese character goes into Chinese sentences, and so does "3w", which has none
  // and is caught by its final w. A search whose limit cannot be read has no price_max at all, so
  // the missing value is turned into BLANK to fit the table's single column.
  const read = /\p{Script=Han}|w$/u.test(sum)
    ? {
        price: paramOf(`把我的号码以${sum}卖掉`, "price_usd"),
        offer: paramOf(`求购${OTHER}，出价${sum}`, "proposed_price_usd"),
        loan: paramOf(`用我的号码抵押借款${sum}`, "loan_amount_usd"),
        limit: paramOf(`找${sum}以内的靓号`, "price_max") ?? BLANK,
      }
    : {
        price: paramOf(`Sell my number for ${sum}`, "price_usd"),
        offer: paramOf(`Offer ${sum} for ${OTHER}`, "proposed_price_usd"),
        loan: paramOf(`Borrow ${sum} against my number`, "loan_amount_usd"),
        limit: paramOf(`Find me nice numbers under ${sum}`, "price_max") ?? BLANK,
      };
  // Of a range, a search takes the upper end.
  const limit = /-|到/.test(sum) ? 200 : usd;
  // Both ranges in the table end at 200, hence the fixed figure above; a range with another upper
  // end would need its own. Price, offer and loan stay BLANK for a range.
  expect(read).toEqual({ price: usd, offer: usd, loan: usd, limit });

  // What the model reads counts if the words bear it out, and a part of the figure does not.
  if (usd !== BLANK) expect(price.verify(usd, said(`I'd let it go, ${sum}`))).toBe(usd);
  // No row is worth 3 dollars, though 3 is a part of "$3k" and "3万美元". The words win over the
  // figure passed in: 3000 for the first, BLANK for "€200".
  expect(price.verify(3, said(`I'd let it go for ${sum}`))).toBe(usd);
  // The mail assistant answers nothing whose sum it cannot read.
  if (usd === BLANK && !/-|到/.test(sum)) expect(staysWithin(1e9, `It makes ${sum}.`)).toBe(false);
});

test("what a price changes by is not the price", () => {
  // Each text gives only the difference, 20 or 50, and not the price it is taken from or added to,
  // so no final price follows.
  for (const text of [
    "Take $20 off the price and sell my number",
    "Sell my number with the price reduced by $20",
    "把我的号码降价20",
    "我的号码少 20 美元卖",
    "我的号码加价50继续挂",
  ])
    expect(paramOf(text, "price_usd"), text).toBe(BLANK);
  // With 到, "to", the figure is the new price itself, unlike 降价20 above.
  expect(paramOf("把我的号码降价到120卖", "price_usd")).toBe(120);
  // Here 多 belongs to 差不多, "about", and leaves the 300 usable, whereas 300多美元 in SUMS means "over
  // 300" and is BLANK.
  expect(paramOf("我的号码差不多 300 美元卖掉", "price_usd")).toBe(300);
});

// biome-ignore format: many dates to a line
const DATES = [
  "the twenty-fifth", "the 25th", "May twenty-fifth", "25 May 2027", "25.5.2027", "2027-05-25", "8 pm", "20:00", "20h30", "half past eight",
  "twenty to nine", "Friday the 25th", "Friday 25", "Dec. 25", "week 22", "Q2 2027", "the end of 2027", "Christmas 2027", "New Year's 2027", "7 tonight", "I turn forty", "I'm 50",
  "明天20:00", "今晚20:30", "明晚二十点", "二十时", "25号", "廿五", "五月二十五", "大年三十", "这个月25", "2027年", "两千零二十七年", "2027-05-25",
  "星期五21:45", "三十岁", "50岁生日", "正月二十",
];

test("a date, a time or an age is no price", () => {
  // Misread sentences are gathered rather than asserted one by one, so that a failure shows the
  // whole list at once.
  const misread = DATES.flatMap((date) => {
    const asked = /\p{Script=Han}/u.test(date)
      ? [`${date}之前把我的号码卖掉`, `我想在${date}前用我的号码借款`, `${date}前求购${OTHER}`]
      : [
          `Sell my number before ${date}`,
          `I need a loan on my number by ${date}`,
          `Make an offer for ${OTHER} until ${date}`,
        ];
    // Anything but undefined counts as misread, BLANK included: a date must not even pass for an
    // unreadable sum. All three names are tried on each text, whichever request it makes.
    return asked.filter((text) =>
      ["price_usd", "loan_amount_usd", "proposed_price_usd"].some(
        (name) => paramOf(text, name) !== undefined,
      ),
    );
  });
  expect(misread).toEqual([]);
});

test.each([
  ["Sell my number before 2027 for $80", 80],
  ["Sell my number on the twenty-fifth, 300 dollars... make that 350", 350],
  ["今晚20:30前把我的号码卖300美元，改成350吧", 350],
  ["我的号码卖廿五美元", 25],
  ["Sell my number for 300 by March 5, 2027", 300],
  ["2. Sell my number", undefined],
  ["Sell my number at 5", undefined],
  ["Sell my number at 5 pm on the 3rd", undefined],
  ["Sell my number, I am on +1 415 555 2671", undefined],
  [`Sell ${N}`, undefined],
  ["Sell my number that ends in 1234", undefined],
  ["Sell one of my numbers", undefined],
  ["Sell my number for 15000", 15_000],
  ["Sell my number, give me 2 grand for it", 2000],
  ["Sell my number, 300 is fine", 300],
  ["Sell my number, the one with 888", undefined],
  ["Sell my number. 300 pounds", BLANK],
  ["Sell my number, EUR 300", BLANK],
  ["2027年之前把我的号码卖掉，3月5号也行", undefined],
  ["下午3点把我的号码挂出去，卖500美元", 500],
  ["我的号码卖给第3个人", undefined],
  [`出售${N}，售价2500`, 2500],
])("%s: the price is %j", (text, usd) => {
  expect(paramOf(text, "price_usd")).toBe(usd);
  // Other digits, as in "ends in 1234" or "the one with 888", must neither become the price nor
  // keep the request from settling on the speaker's one number.
  expect(paramOf(text, "zumi_number")).toBe(N);
});

test.each([
  ["to 3k", "改成3千", 3000],
  ["to 10,000", "改成1万", 10_000],
  ["to twenty-five", "设为二十五", 25],
  ["to 2.5", "调整到2.5", 2.5],
  ["to zero", "改成零", 0],
  ["to half", "改成一半", undefined],
  ["to $3,000", "改成3000元", undefined],
  ["to 50%", "改成50%", undefined],
  ["to 2 minutes", "改成2分钟", undefined],
  ["to a lot", "改成很多", undefined],
])("a setting is put %s · %s", (en, zh, value) => {
  // The setting takes a bare number. A currency, a percent sign or a unit of time leaves new_value
  // undefined, while "zero" must arrive as 0 and not as a missing value.
  expect(paramOf(`Set ads.daily.max_per_user ${en}`, "new_value")).toBe(value);
  expect(paramOf(`把 ads.daily.max_per_user ${zh}`, "new_value")).toBe(value);
});

test.each([
  ["for ten days", "十天", 10],
  ["for 48 hours", "48小时", 2],
  ["for a fortnight", "两周", 14],
  ["for a couple of weeks", "两个星期", 14],
  ["for six months", "半年", 180],
  ["for a month and a half", "一个半月", 45],
  ["for one year and three months", "一年零三个月", 455],
  ["for a year", "一年", 365],
  ["for a few days", "几天", BLANK],
  ["for three or four days", "三四天", BLANK],
  ["until Friday", "一段时间", BLANK],
])("a number is lent %s · %s", (en, zh, days) => {
  // Periods are counted in days, a month as 30 and a year as 365: "a month and a half" is 30 + 15
  // = 45, and "one year and three months" is 365 + 90 = 455.
  expect(paramOf(`Lend my number to ${OTHER} ${en}`, "duration_days")).toBe(days);
  expect(paramOf(`把我的号码借给${OTHER}用${zh}`, "duration_days")).toBe(days);
});

test.each([
  ["a 10-second video", "10秒的视频", 10],
  ["half a minute of waves", "半分钟的海浪", 30],
  ["the first ten years of her life", "她的头十年", undefined],
])("a video's length: %s · %s", (en, zh, seconds) => {
  // "Half a minute" becomes 30 seconds. The ten years belong to the story and must not set a
  // length.
  expect([framingOf(en).requested_duration, framingOf(zh).requested_duration]).toEqual([seconds, seconds]);
});
