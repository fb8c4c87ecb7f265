/*
 * Checks which pairs are read from stored items: other labels are ignored, and markers inside an
 * answer do not split it.
 */
import { expect, test } from "vitest";
import { parseRegistrationQa } from "./registrationQa";

/**
 * The label defaults to the one the parser accepts, so a case names a label just to be ignored.
 */
const item = (content_text: string, label = "registration_qa") => ({ content_text, tags: { label } });

test.each([
  [[item("Q1: Secret?\nA: Yes", "supporting_doc")], []],
  [[item("Q1: Who?\nA:\n\nQ2: No marker")], [["", "No marker"]]],
  [
    [item("Q1: Q&A: why?\nA: My best Q4: plan A: win.\n\nTruly.")],
    [["Q&A: why?", "My best Q4: plan A: win.\n\nTruly."]],
  ],
  [
    [item("Q1: Who?\nA: Cut"), item("in two"), item("Q2: Why?\nA: Fun")],
    [
      ["Who?", "Cut in two"],
      ["Why?", "Fun"],
    ],
  ],
])("%j holds %j", (items, pairs) => {
  expect(parseRegistrationQa(items).map(({ q, a }) => [q, a])).toEqual(pairs);
});
