/*
 * Covers line endings, flattened nesting, lists split by a heading, marks that stay plain text,
 * and escaping.
 */
import { expect, test } from "vitest";
import { renderAgreementMarkdown } from "./renderAgreementMarkdown";

test.each([
  [
    "# Terms\r\n- **bold**\n  - *italic*\n\n1 < 2",
    "<h1>Terms</h1><ul><li><strong>bold</strong></li><li><em>italic</em></li></ul><p>1 &lt; 2</p>",
  ],
  ["- one\n### **Plain**\n- two", "<ul><li>one</li></ul><h3>**Plain**</h3><ul><li>two</li></ul>"],
  ["#### four\n#tight\n # indented\n-tight", "<p>#### four</p><p>#tight</p><p> # indented</p><p>-tight</p>"],
  [
    '## <script>\n*<img onerror="x">* &lt;',
    '<h2>&lt;script&gt;</h2><p><em>&lt;img onerror="x"&gt;</em> &amp;lt;</p>',
  ],
])("renders %j", (content, markup) => {
  // The renderer joins its pieces with newlines, which are dropped here so that the expected
  // markup fits on one line.
  expect(renderAgreementMarkdown(content).replaceAll("\n", "")).toBe(markup);
});
