import { expect, test } from "vitest";
import { readChange } from "./settingChange";
import { texts } from "./texts";

test.each([
  ["number", "1e3", "valid reason", { value: 1000 }],
  ["number", "5", "      ", { mistake: texts.reasonTooShort }],
  ["number", " ", "valid reason", { mistake: texts.valueMissing }],
  ["number", "1e999", "valid reason", { mistake: texts.invalidNumber }],
  ["json", '{"a": 1', "valid reason", { mistake: texts.invalidJson }],
  ["json", "null", "valid reason", { value: null }],
  ["text", "", "valid reason", { value: "" }],
  ["boolean", "False ", "valid reason", { value: "false" }],
])("a %s typed as %j with the reason %j", (type, typed, reason, outcome) => {
  expect(readChange(type, typed, reason)).toEqual(outcome);
});
