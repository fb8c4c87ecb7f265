/*
 * Checks the functions that turn a share into a post: the guessed destination, the headline, the
 * media address, and what must stay out of the stored post. Nothing is uploaded here, as the
 * address of a stored file is simply passed in.
 */
import { expect, test } from "vitest";
import { guessDestination, sharedPost } from "./sharedPost";

const NOTHING = { title: "", text: "", url: "", files: [] };

// The `M3U8` row needs a check that ignores letter case and the query string. In the `TikTok` row
// the site's name stands only in the query, which is enough for a video.
test.each([
  [{ title: "Trip", text: "Day one", files: [new File([], "a", { type: "video/mp4" })] }, "video"],
  [{ url: "https://a.example/live.M3U8?t=1" }, "video"],
  [{ title: "Dance", url: "https://a.example/?from=TikTok" }, "video"],
  [{ title: "Essay", url: "https://a.example/essay" }, "article"],
  [{ title: "Only a title" }, "moment"],
  [{ text: "Look", url: "https://a.example/essay" }, "moment"],
])("%o goes to %s", (shared, destination) => {
  expect(guessDestination({ ...NOTHING, ...shared })).toBe(destination);
});

test("an article without a title takes the start of its caption's first line", () => {
  // A wave takes two UTF-16 units, so cutting at 80 units would leave 40 of them. The expected 80
  // holds only if whole characters are counted.
  const post = sharedPost(NOTHING, "article", `${"🌊".repeat(90)}\nmore`, null);
  expect(post).toMatchObject({ title: "🌊".repeat(80), media_url: null, thumbnail_url: null });
});

test("the file that was uploaded decides whether there is a thumbnail", () => {
  const shared = { ...NOTHING, url: "https://a.example/clip.mp4" };
  expect(sharedPost(shared, "moment", "", "https://b.example/a.png").thumbnail_url).toBe(
    "https://b.example/a.png",
  );
  expect(sharedPost(shared, "moment", "", null).thumbnail_url).toBeNull();
});

test("a title and a link that their author took out of the caption are stored nowhere", () => {
  const shared = { ...NOTHING, title: "To Ann", text: "Look", url: "https://a.example/?invited-by=me" };
  // Searching the whole serialized post covers its other fields too, not just title and media.
  expect(JSON.stringify(sharedPost(shared, "article", "Look", null))).not.toMatch(/a\.example|Ann/);
});
