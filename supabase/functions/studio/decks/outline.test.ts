import { expect, test } from "vitest";
import type { LanguageModelPort } from "../../_shared/ports/languageModel.ts";
import { planOutline } from "./outline.ts";

test("a comparison that is told only as two sides has points too, and spare slides are dropped", async () => {
  const metadata = { left_points: ["Slow", "Dear"], right_points: ["Fast"] };
  const slides = [
    { title: "Tea" },
    { title: "Then and now", metadata },
    { title: "Spare" },
    { title: "Bye" },
  ];
  const model: LanguageModelPort = {
    complete: async () => JSON.stringify({ slides }),
    async *stream() {},
  };
  const brief = { topic: "Tea", audience: null, slide_count: 3, sources: [] };
  expect(await planOutline(model, brief)).toMatchObject([
    { slide_type: "title" },
    { bullet_points: ["Slow → Fast", "Dear"] },
    { title: "Bye", slide_type: "closing" },
  ]);
});
