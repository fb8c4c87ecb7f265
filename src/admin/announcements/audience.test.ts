import { expect, test } from "vitest";
import { targetFilterOf, unknownCountry } from "./audience";

test.each([
  [true, "CN", "v1", { all: true }],
  [false, " cn, ,uk，sg ", "", { country_codes: ["CN", "GB", "SG"] }],
  [false, ",,", " V1 ", { country_codes: [], vip_min: "V1" }],
  [false, " ", " ", {}],
])("all users %s, countries %j, level %j", (allUsers, countries, minLevel, filter) => {
  expect(targetFilterOf({ allUsers, countries, minLevel })).toEqual(filter);
});

test("a code that no country has is named", () => {
  const audience = { allUsers: false, countries: "UK, bj, xx", minLevel: "" };
  expect([unknownCountry(audience), unknownCountry({ ...audience, allUsers: true })]).toEqual([
    "xx",
    undefined,
  ]);
});
