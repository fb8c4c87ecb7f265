import { expect, test } from "vitest";
import { keepPlaces } from "./keptRows";

test.each([
  ["one that leaves keeps its place", "a b c", "a c", "a (b) c"],
  ["one that moves does too", "a b c", "b c a", "a b c"],
  ["new ones stand before whichever follows them, or last", "a b c", "n a m c l", "n a (b) m c l"],
  ["one that has left may come back", "a (b) c", "a b c", "a b c"],
])("%s", (_, shown, read, expected) => {
  const rows = shown.split(" ").map((name) => {
    const id = name.replace(/\W/g, "");
    return { id, item: id, isGone: id !== name };
  });
  const kept = keepPlaces(rows, read.split(" "), String);
  expect(kept.map(({ id, isGone }) => (isGone ? `(${id})` : id)).join(" ")).toBe(expected);
});
