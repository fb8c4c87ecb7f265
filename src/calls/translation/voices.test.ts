/*
 * Collects the supported languages whose speech locale maps to the recogniser's code "eng" and
 * expects English to be the only one among them.
 */
import { expect, test } from "vitest";
import { SUPPORTED_LANGUAGES } from "@/core/language/languages";
import { STT_LANGUAGE_CODES } from "@/core/voice/recognitionPort";
import { speechLocaleOf } from "./voices";

test("a call takes nobody's speech for English but that of who speaks it", () => {
  const heardAsEnglish = SUPPORTED_LANGUAGES.filter(
    ({ code }) => STT_LANGUAGE_CODES[speechLocaleOf(code)] === "eng",
  );
  expect(heardAsEnglish.map(({ code }) => code)).toEqual(["en"]);
});
