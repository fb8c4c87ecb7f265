import { globSync, readFileSync } from "node:fs";
import { dirname, join, relative } from "node:path";
import { expect, test } from "vitest";

/** What does not send a text that is too long. */
const GUARD = /<(Form|ConfirmDialog|RecordCard)\b|\bcanSend\(|\bisFit\(/;

test("a text with a limit stands in a form, or its button would send what is too long", () => {
  const sources = new Map(globSync("src/**/*.tsx").map((file) => [file, readFileSync(file, "utf8")]));
  const imports = new Map(
    [...sources].map(([file, source]) => [
      file,
      [...source.matchAll(/from "(\.[^"]+)"/g)].map(([, path = ""]) =>
        relative("", join(dirname(file), `${path}.tsx`)),
      ),
    ]),
  );
  const hasGuard = (file: string) => GUARD.test(sources.get(file) ?? "");
  // The form may stand around the part that has the field, or in the frame that it fills.
  const isGuarded = (file: string) =>
    hasGuard(file) ||
    imports.get(file)?.some(hasGuard) ||
    [...imports].some(([other, imported]) => imported.includes(file) && hasGuard(other));

  const limited = [...sources.keys()].filter(
    (file) => !file.startsWith("src/ui/") && / maxLength=/.test(sources.get(file) ?? ""),
  );
  expect(limited.length).toBeGreaterThan(20);
  expect(limited.filter((file) => !isGuarded(file))).toEqual([]);
});
