/*
 * Checks when choosing a type replaces the theme: empty or preset themes give way, even with
 * reordered keys, and edited ones stay.
 */
import { expect, test } from "vitest";
import { PAGEANT_THEME_PRESETS, themeForType } from "./presets";

const { general, pageant, talent } = PAGEANT_THEME_PRESETS;
/**
 * Even an emptied term counts as an edit.
 */
const edited = { ...pageant, term_contestant_en: "" };

test.each([
  ["an empty theme", {}, talent],
  ["the first preset", general, talent],
  ["a stored preset", Object.fromEntries(Object.entries(pageant).reverse()), talent],
  ["an edited theme", edited, edited],
])("choosing a type, with %s", (_, theme, expected) => {
  expect(themeForType("talent", theme)).toEqual(expected);
});
