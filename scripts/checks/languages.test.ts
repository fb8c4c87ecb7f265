/*
 * Runs a spoken request for each supported language through the assistant's recogniser and
 * compares the parameters it reads.
 */
import { expect, test } from "vitest";
import { SUPPORTED_LANGUAGES } from "../../src/core/language/languages.ts";
import { recognise } from "../../supabase/functions/assistant/dispatch/recognise.ts";
import { readUtterance } from "../../supabase/functions/assistant/dispatch/utterance.ts";

test("My AI can put the app into every language on its list", () => {
  const speaker = { owned: [], spare: [], listed: [], quonPerUsd: 1 };
  const known = SUPPORTED_LANGUAGES.map(({ code, name }) => {
    const { result } = recognise(readUtterance(`Change the language to ${name}`, speaker)) ?? {};
    return [name, result?.params, { lang: code === "zh-TW" ? "zh" : code }];
  });
  // A request that was not recognised has undefined parameters and stays in the list, so a failure
  // names the language.
  expect(known.filter(([, read, meant]) => JSON.stringify(read) !== JSON.stringify(meant))).toEqual([]);
});
