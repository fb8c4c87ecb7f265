import { globSync, readFileSync } from "node:fs";
import { dirname, join, relative } from "node:path";
import { expect, test } from "vitest";

/** The arena's console, which is no form, says itself why it cannot save. */
const ELSEWHERE = /^src\/(ui|arena\/admin\/revenue)\//;
/** What does not send a text that is too long. */
const GUARD = /<(Form|ConfirmDialog|RecordCard)\b|\bcanSend\(|\bisShortEnough\(/;

test("a text with a limit stands in a form, or its button would send what is too long", () => {
  const sources = new Map(globSync("src/**/*.tsx").map((file) => [file, readFileSync(file, "utf8")]));
  const importsOf = (file: string) =>
    [...(sources.get(file) ?? "").matchAll(/from "(\.[^"]+)"/g)].map(([, path = ""]) =>
      relative("", join(dirname(file), `${path}.tsx`)),
    );
  // The form may stand around the part that has the field, or in the frame that it fills.
  const isGuarded = (file: string) =>
    [
      file,
      ...importsOf(file),
      ...[...sources.keys()].filter((other) => importsOf(other).includes(file)),
    ].some((near) => GUARD.test(sources.get(near) ?? ""));

  const limited = [...sources.keys()].filter(
    (file) => !ELSEWHERE.test(file) && / maxLength=/.test(sources.get(file) ?? ""),
  );
  expect(limited.length).toBeGreaterThan(20);
  expect(limited.filter((file) => !isGuarded(file))).toEqual([]);
});
