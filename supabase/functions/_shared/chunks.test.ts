import { expect, test } from "vitest";
import { chunkText, packChunks } from "./chunks.ts";

const [a, b] = ["a".repeat(600), "b".repeat(600)];

test.each([
  ["short paragraphs stay together", "One\r\n\r\nTwo\n", ["One\n\nTwo"]],
  ["a paragraph is kept whole where it fits", `${a}\n\nHello. ${b}`, [a, `Hello. ${b}`]],
  ["a long paragraph is cut after a sentence", `${a}。${b}`, [`${a}。`, b]],
  [
    "a text without a seam is cut between characters",
    `x${"😀".repeat(600)}`,
    [`x${"😀".repeat(499)}`, "😀".repeat(101)],
  ],
  ["blanks give nothing", " \n\n ", []],
])("%s", (_, text, chunks) => {
  expect(chunkText(text)).toEqual(chunks);
});

test("pieces that belong together are never cut", () => {
  expect(packChunks([a + b, "c", "d"])).toEqual([a + b, "cd"]);
});
