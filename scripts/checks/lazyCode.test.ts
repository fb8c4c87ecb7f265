/*
 * Searches the components' text for lazy() calls in files that never mention OnDemand.
 */
import { globSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";

/** What else keeps a failure from the page. */
const OTHER_BOUNDARIES = [
  "src/calls/incoming/IncomingCallHost.tsx",
  "src/calls/incoming/RingListener.tsx",
  "src/ui/overlays/Toaster.tsx",
  "src/ui/overlays/confirm.tsx",
];

test("where code is fetched late, a bad connection costs only that part, and not what was typed around it", () => {
  const unheld = globSync("src/**/*.tsx").filter((file) => {
    const source = readFileSync(file, "utf8");
    return /\blazy(<.*>)?\(/.test(source) && !source.includes("<OnDemand");
  });
  // Equality works both ways: a listed file that gains OnDemand or drops lazy() must leave the
  // list, which stays in sorted order.
  expect(unheld.sort(), "draw it in <OnDemand>").toEqual(OTHER_BOUNDARIES);
});
