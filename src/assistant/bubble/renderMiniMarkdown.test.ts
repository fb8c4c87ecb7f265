import { expect, test } from "vitest";
import { renderMiniMarkdown, withoutMarkdown } from "./renderMiniMarkdown";

test.each([
  ["**a** *b* `c` **d**", "<strong>a</strong> <em>b</em> <code>c</code> <strong>d</strong>"],
  ["这是**重点**内容，*请看*。", "这是<strong>重点</strong>内容，<em>请看</em>。"],
  ["**a *b* c**", "<strong>a <em>b</em> c</strong>"],
  ["a\n---\nb --- c", "a<br><hr><br>b --- c"],
  ["**a\nb**", "**a<br>b**"],
  ["<img src=x onerror=go()> &lt;", "&lt;img src=x onerror=go()&gt; &amp;lt;"],
  ["`<b>`", "<code>&lt;b&gt;</code>"],
])("%j becomes %j", (text, markup) => {
  expect(renderMiniMarkdown(text)).toBe(markup);
});

test.each(["2*3*4 = 24", "2 * 3 * 4", "2**3 + 4**5", "(a+b)*c*(d+e)", "长*宽*高", "单价*3*2元"])(
  "%j keeps its stars",
  (text) => {
    expect(renderMiniMarkdown(text)).toBe(text);
  },
);

test.each([
  ["📬 **反馈 BUG#1** **类型**: bug **路径**: `/home`", "📬 反馈 BUG#1 类型: bug 路径: /home"],
  ["Try *this*: **a long passage that", "Try this: a long passage that"],
  ["2**3 * 4", "2**3 * 4"],
])("%j is listed as %j", (excerpt, line) => {
  expect(withoutMarkdown(excerpt)).toBe(line);
});
