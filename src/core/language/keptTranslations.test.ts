/*
 * Starts a store with three kept translations and checks that what stays in memory and what goes
 * to `save` are filtered separately.
 */
import { expect, test, vi } from "vitest";
import { createTranslations } from "./keptTranslations";

test("of a long chat, the screen keeps all translations, and the device those of the newest texts", () => {
  const written = (id: string) => ({ id, text: id });
  const translated = (id: string) => ({ ...written(id), to: "en", translated: `[en] ${id}` });
  const save = vi.fn();
  const translations = createTranslations(["cleared", "old", "newest"].map(translated), save);
  // Dropping "cleared" makes `save` run; with nothing dropped, `keepOnly` returns early.
  translations.keepOnly([written("old"), written("newest")], [written("newest")]);
  expect(translations.find(written("old"), "en")).toBe("[en] old");
  expect(save).toHaveBeenLastCalledWith([translated("newest")]);
});
