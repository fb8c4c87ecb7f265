/*
 * Feeds message texts to the parser, mostly ones built by `textForms`, so that writer and reader
 * cannot drift apart, and checks which kinds of message burn.
 */
import { expect, test } from "vitest";
import { isBurnMessage, readTextForm, textForms } from "./conventions";

test.each([
  ["🔥secret", { form: "plain", text: "secret" }],
  [`🔥${textForms.redPacket("id-1")} `, { form: "redPacket", transferId: "id-1" }],
  [textForms.transfer("id-2"), { form: "transfer", transferId: "id-2" }],
  [textForms.location(-33.865143, 151.2), { form: "location", latitude: -33.86514, longitude: 151.2 }],
  [textForms.contact("10000000001").zh, { form: "contact", zumiNumber: "10000000001" }],
  [textForms.file("a b.pdf", "https://x.test/a"), { form: "file", name: "a b.pdf", url: "https://x.test/a" }],
  ["📎 a.pdf\njavascript:alert(1)", { form: "plain", text: "📎 a.pdf\njavascript:alert(1)" }],
  ["🔥🔥", { form: "plain", text: "🔥🔥" }],
  ["📍 at the station", { form: "plain", text: "📍 at the station" }],
])("reads %j", (text, form) => {
  expect(readTextForm(text)).toEqual(form);
});

// The flame counts only in a "text" message with something after it.
test.each([
  ["text", "🔥 4711", true],
  ["text", "🔥🔥🔥", false],
  ["ai", "🔥 New in our shop", false],
  ["video", "🔥 Summer sale", false],
])("of kind %s, %j burns: %s", (content_type, content, burns) => {
  expect(isBurnMessage({ burn: false, content, content_type })).toBe(burns);
});
