/*
 * Runs planOutline against a scripted model: raw reply texts or errors go in, and planned slides
 * or a refusal come out. The cases cover how points are shaped, how damaged answers are rescued,
 * when the model is asked a second time, and how long texts are clipped. Replies are used up in
 * order, so a case can also show how often the model was asked.
 */
import { expect, test } from "vitest";
import type { LanguageModelPort } from "../../_shared/ports/languageModel.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { planOutline } from "./outline.ts";

/** A model that gives these replies, one after the other. */
function modelWith(...replies: (string | Error)[]): LanguageModelPort {
  return {
    async complete() {
      // Once the replies have run out the model says nothing, which is no outline either, so an
      // unexpected extra call does not throw here.
      const reply = replies.shift() ?? "";
      if (reply instanceof Error) throw reply;
      return reply;
    },
    async *stream() {},
  };
}
const outline = (...titles: string[]) => JSON.stringify({ slides: titles.map((title) => ({ title })) });
const briefFor = (slide_count: number) => ({ topic: "Tea", audience: null, slide_count, sources: [] });

test("points keep their parts, a comparison has its sides for points, and spare slides are dropped", async () => {
  const sides = { left_header: 2019, left_points: ["Slow", { text: "Dear" }], right_points: ["Fast"] };
  // The null and the empty object both come to a point without a line and are dropped. The null
  // date must not cost the first point its other parts.
  const points = [{ label: "Price", value: 1200, unit: "€", date: null }, "Tastes better", null, {}];
  const slides = [
    { title: "Tea" },
    { title: "Then and now", slide_type: "comparison", metadata: sides },
    { title: "In figures", slide_type: "figures", points },
    { title: "Spare" },
    { title: "Bye" },
  ];
  // Five slides for a brief of four: "Spare" goes, since the one before the closing is cut. The
  // header 2019 stays a plain year while the value 1200 gets its separator, and "Dear" stands
  // alone because the right side has no second point.
  expect(await planOutline(modelWith(JSON.stringify({ slides })), briefFor(4))).toMatchObject([
    { slide_type: "title" },
    { bullet_points: ["Slow → Fast", "Dear"], metadata: { left_header: "2019" } },
    {
      bullet_points: ["Price: €1,200", "Tastes better"],
      metadata: { points: [{ label: "Price", value: "1,200" }, { text: "Tastes better" }] },
    },
    { title: "Bye", slide_type: "closing" },
  ]);
});

const WHOLE = outline("A", "B", "C", "D", "E", "F");
const outage = new Refusal("UPSTREAM_ERROR");

// Each row has the replies and the titles expected, joined. With six slides asked for, more than
// 4.8 must come, so five are taken at once. The first 60 characters of WHOLE hold three complete
// slides and a broken fourth: enough to be kept, too few not to ask again.
test.each<[string, (string | Error)[], string]>([
  ["within words and a code fence", [`Here it is:\n\`\`\`json\n${WHOLE}\n\`\`\`\nEnjoy!`], "ABCDEF"],
  ["between words in braces", [`As {you} asked: ${WHOLE} Replace {name}.`], "ABCDEF"],
  ["the list alone", [JSON.stringify(JSON.parse(WHOLE).slides)], "ABCDEF"],
  ["half an emoji", [WHOLE.replace("C", "\\ud83d")], "AB\ufffdDEF"],
  ["one slide too few", [outline("A", "B", "C", "D", "E")], "ABCDE"],
  ["a slide that is none", [WHOLE.replace('"C"', "null")], "ABDEF"],
  ["cut off, and then whole", [WHOLE.slice(0, 60), WHOLE], "ABCDEF"],
  ["cut off twice", [WHOLE.slice(0, 60), WHOLE.slice(0, 60)], "ABC"],
  ["cut off, and then an outage", [WHOLE.slice(0, 60), outage], "ABC"],
  ["an outage, and then whole", [outage, WHOLE], "ABCDEF"],
  ["no outline, and then whole", ["{}", WHOLE], "ABCDEF"],
])("an answer of use is taken, and else the model is asked once more: %s", async (_, replies, titles) => {
  const slides = await planOutline(modelWith(...replies), briefFor(6));
  expect(slides.map(({ title }) => title).join("")).toBe(titles);
  expect([slides[0]?.slide_type, slides.at(-1)?.slide_type]).toEqual(["title", "closing"]);
});

test("what keeps failing is given up, and a budget that is used up at once", async () => {
  // WHOLE waits behind the failing replies, so one call too many would succeed and the expected
  // refusal would not come.
  const plan = (...replies: (string | Error)[]) => planOutline(modelWith(...replies, WHOLE), briefFor(6));
  await expect(plan("Sorry.", "{}")).rejects.toThrow("Unusable outline");
  await expect(plan(outage, outage)).rejects.toBe(outage);
  const budget = new Refusal("BUDGET_EXHAUSTED");
  await expect(plan(budget)).rejects.toBe(budget);
});

test("a quotation is whole, and a text that is too long ends with a sentence", async () => {
  const said = "It was the best of teas. ".repeat(30).trim();
  const slides = ["quotation", "content"].map((slide_type) => ({
    slide_type,
    title: slide_type,
    points: [{ text: said }],
  }));
  // The two slides under test stand between others because the first and the last have their
  // slide_type replaced.
  const reply = JSON.stringify({ slides: [{ title: "Tea" }, ...slides, { title: "Bye" }] });
  const [, quotation, content] = await planOutline(modelWith(reply), briefFor(4));
  expect(quotation?.bullet_points).toEqual([said]);
  expect(content?.bullet_points[0]).toMatch(/^It was.{200,}teas\.$/);
});
