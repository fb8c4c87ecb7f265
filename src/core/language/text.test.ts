/*
 * Pins down which language codes read the Chinese side under three of the text rules, and which
 * language a device starts in.
 */
import { expect, test, vi } from "vitest";
import { detectSupportedLanguage } from "./languageCodes";
import { pickText } from "./text";

test.each([
  ["zhOnly", ["zh"]],
  ["zhAndTw", ["zh", "zh-TW"]],
  ["anyZh", ["zh", "zh-TW", "zh-HK"]],
] as const)("under %s, Chinese is read by %j", (rule, readers) => {
  const text = { en: "Settings", zh: "设置" };
  const languages = ["en", "fr", "zh", "zh-TW", "zh-HK"];
  expect(languages.filter((lang) => pickText(text, rule, lang) === text.zh)).toEqual(readers);
});

// "lt" can be picked but is not started in unasked, and an empty setting falls through to "en".
test.each([
  ["zh-HK", "zh"],
  ["pt-BR", "pt"],
  ["fa", "fa"],
  ["lt", "en"],
  ["", "en"],
])("a device set to %j starts in %s", (language, expected) => {
  vi.stubGlobal("navigator", { language, languages: [] });
  expect(detectSupportedLanguage()).toBe(expected);
});
