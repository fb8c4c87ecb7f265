/*
 * Pins 176 distinct codes, the entries at index 0 and 175, and a lookup that tells "CN" from "cn".
 */
import { expect, test } from "vitest";
import { COUNTRIES, findCountry } from "./countries";

test("every country stands once and is found by its exact code", () => {
  expect(new Set(COUNTRIES.map(({ code }) => code)).size).toBe(176);
  expect([COUNTRIES[0]?.code, COUNTRIES[175]?.code]).toEqual(["AU", "TV"]);
  expect(findCountry("CN")).toEqual({ code: "CN", flag: "🇨🇳", en: "China", zh: "中国" });
  expect(findCountry("cn")).toBeUndefined();
});
