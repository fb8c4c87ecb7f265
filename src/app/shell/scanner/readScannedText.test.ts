import { expect, test } from "vitest";
import { readScannedText } from "./readScannedText";

const friend = { kind: "friend", user: "21150001234" };
const unknown = { kind: "unknown" };

test.each([
  ["https://zumi.example/home/add-friend?u=21150001234", friend],
  ["http://zumi.example/add?u=21150001234", friend],
  ["Zumi:21150 001234", friend],
  ["https://zumi.example/add-friend?u=", { kind: "link", url: "https://zumi.example/add-friend?u=" }],
  ["https://shop.example/21150001234", { kind: "link", url: "https://shop.example/21150001234" }],
  ["2115000123", unknown],
  ["211500012345", unknown],
  ["javascript:alert(1)", unknown],
  ["data:text/html,<h1>hello</h1>", unknown],
])("%s", (text, meaning) => {
  expect(readScannedText(text)).toEqual(meaning);
});
