import { globSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";

/** A date for the server, and the age of one that it gave. */
const BY_DEVICE_CLOCK = [
  /new Date\((Date\.now\(\)[^()]*)?\)\.toISOString/,
  /Date\.parse.*Date\.now|Date\.now.*Date\.parse/,
];

test("what the server dates is judged by its clock, as a device's may be a day off", () => {
  const found = globSync("src/**/*.{ts,tsx}", { exclude: ["**/*.test.*"] }).flatMap((file) =>
    readFileSync(file, "utf8")
      .split("\n")
      .flatMap((line) => (BY_DEVICE_CLOCK.some((form) => form.test(line)) ? `${file}: ${line.trim()}` : [])),
  );
  expect(found, "take serverNow() or serverTime()").toEqual([]);
});
