import { expect, test } from "vitest";
import { clampFloatingButton } from "./geometry";

const far = { x: 9000, y: 9000 };

test.each([
  ["above the navigation", far, { navTop: 740 }, { x: 326, y: 686 }],
  ["above the lower edge", far, {}, { x: 326, y: 742 }],
  ["out of the middle", { x: -50, y: 300 }, {}, { x: 8, y: 400 }],
  ["in the header, where it rests", { x: 100, y: 20 }, { headerBottom: 72 }, { x: 282, y: 18 }],
  [
    "beside the scanner at a large text size",
    { x: 0, y: 0 },
    { scale: 1.5, headerBottom: 78 },
    { x: 228, y: -3 },
  ],
  ["inside a shell too small for it", far, { width: 60, navTop: 100 }, { x: 8, y: 400 }],
])("the call button stays %s", (_, position, shell, expected) => {
  expect(clampFloatingButton(position, { left: 0, top: 0, width: 390, height: 800, ...shell })).toEqual(
    expected,
  );
});
