import { expect, test } from "vitest";
import { linkAddresses } from "./linkAddresses";
import { renderMiniMarkdown } from "./renderMiniMarkdown";

const linked = (text: string) =>
  Array.from(
    linkAddresses(renderMiniMarkdown(text)).matchAll(/<a href="([^"]*)"/g),
    ([, address]) => address,
  );

test.each([
  ["See https://zumi.test/a?b=1&c=2, then call", ["https://zumi.test/a?b=1&amp;c=2"]],
  [
    "(https://zumi.test/wiki/Tea_(drink)) **https://a.test/x**",
    ["https://zumi.test/wiki/Tea_(drink)", "https://a.test/x"],
  ],
  ["看https://zumi.test/订。", ["https://zumi.test/"]],
  ['https://a.test/"onclick="x <https://b.test>', ["https://a.test/", "https://b.test"]],
  ["http://... javascript:alert(1) zumichat://auth file:///etc", []],
])("the links in %j", (text, addresses) => {
  expect(linked(text)).toEqual(addresses);
});
