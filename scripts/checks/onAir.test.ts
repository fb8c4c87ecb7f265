/*
 * Searches the sources' text for .publish( calls and expects them in one file alone; a test file
 * under src counts too.
 */
import { globSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";

test("only one place publishes a track, and so asks what the user wishes", () => {
  const publishers = globSync("src/**/*.{ts,tsx}").filter((file) =>
    /\.publish\(/.test(readFileSync(file, "utf8")),
  );
  expect(publishers, "send it with OwnDevices").toEqual(["src/core/onAir/SentDevice.ts"]);
});
