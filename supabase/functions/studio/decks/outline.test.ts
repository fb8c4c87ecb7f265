import { expect, test } from "vitest";
import type { LanguageModelPort } from "../../_shared/ports/languageModel.ts";
import { planOutline } from "./outline.ts";

test("points keep their parts, a comparison has its sides for points, and spare slides are dropped", async () => {
  const sides = { left_header: 2019, left_points: ["Slow", { text: "Dear" }], right_points: ["Fast"] };
  const points = [{ label: "Price", value: 1200, unit: "€", date: null }, "Tastes better", null, {}];
  const slides = [
    { title: "Tea" },
    { title: "Then and now", slide_type: "comparison", metadata: sides },
    { title: "In figures", slide_type: "figures", points },
    { title: "Spare" },
    { title: "Bye" },
  ];
  const model: LanguageModelPort = {
    complete: async () => JSON.stringify({ slides }),
    async *stream() {},
  };
  const brief = { topic: "Tea", audience: null, slide_count: 4, sources: [] };
  expect(await planOutline(model, brief)).toMatchObject([
    { slide_type: "title" },
    { bullet_points: ["Slow → Fast", "Dear"], metadata: { left_header: "2019" } },
    {
      bullet_points: ["Price: €1,200", "Tastes better"],
      metadata: { points: [{ label: "Price", value: "1,200" }, { text: "Tastes better" }] },
    },
    { title: "Bye", slide_type: "closing" },
  ]);
});
