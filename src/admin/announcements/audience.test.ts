import { expect, test } from "vitest";
import { targetFilterOf } from "./audience";

test.each([
  [true, "CN", "v1", { all: true }],
  [false, " cn, ,au，sg ", "", { country_codes: ["CN", "AU", "SG"] }],
  [false, ",,", " V1 ", { country_codes: [], vip_min: "V1" }],
  [false, " ", " ", {}],
])("all users %s, countries %j, level %j", (allUsers, countries, minLevel, filter) => {
  expect(targetFilterOf({ allUsers, countries, minLevel })).toEqual(filter);
});
