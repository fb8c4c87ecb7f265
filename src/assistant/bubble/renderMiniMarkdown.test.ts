import { expect, test } from "vitest";
import { renderMiniMarkdown } from "./renderMiniMarkdown";

test.each([
  ["**a** *b* `c` **d**", "<strong>a</strong> <em>b</em> <code>c</code> <strong>d</strong>"],
  ["a\n---\nb --- c", "a<br><hr><br>b --- c"],
  ["**a\nb**", "**a<br>b**"],
  ["<img src=x onerror=go()> &lt;", "&lt;img src=x onerror=go()&gt; &amp;lt;"],
  ["`<b>`", "<code>&lt;b&gt;</code>"],
])("%j becomes %j", (text, markup) => {
  expect(renderMiniMarkdown(text)).toBe(markup);
});
