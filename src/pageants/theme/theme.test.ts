/*
 * Checks that readTheme replaces unusable configs and fields with defaults, field by field, while
 * an empty string is kept because it is still a string.
 */
import { expect, test } from "vitest";
import { DEFAULT_PAGEANT_THEME, readTheme } from "./theme";

test.each([
  [null, {}],
  ["text", {}],
  [{ term_contestant_en: "" }, { term_contestant_en: "" }],
  [{ icon_event: "👑", term_event: 5, kb_questions: {}, interaction_tiers: [null] }, { icon_event: "👑" }],
])("the theme %j changes the defaults by %j", (config, changes) => {
  expect(readTheme(config)).toEqual({ ...DEFAULT_PAGEANT_THEME, ...changes });
});
