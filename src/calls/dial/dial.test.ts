import { expect, test } from "vitest";
import { appendKey, appendNumberKey, formatDialedNumber } from "./dialedNumber";
import { readDialRequest } from "./dialRequest";

test.each([
  ["*", ""],
  ["21150", "21150"],
  ["*21150001234", "21150 001234"],
  ["**211", "*211"],
  ["1234567890123", "12345 6789012"],
])("pressing %s shows %j", (keys, shown) => {
  expect(formatDialedNumber([...keys].reduce(appendKey, ""))).toBe(shown);
});

test.each([
  [
    "?to=%2021150001234&mode=video&variant=fenshen",
    { number: "21150001234", mode: "video", variant: "fenshen" },
  ],
  ["?to=21150001234&mode=fax&variant=other", { number: "21150001234", mode: "audio" }],
  ["?to=&mode=video", null],
])("the query %s", (search, request) => {
  expect(readDialRequest(search)).toEqual(request);
});

test.each([
  ["*21#1", "211"],
  ["211*5*", "211*"],
  ["123456789012*", "12345678901*"],
])("pressing %s on the phone enters %j", (keys, entered) => {
  expect([...keys].reduce(appendNumberKey, "")).toBe(entered);
});
