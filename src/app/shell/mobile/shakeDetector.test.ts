import { expect, test } from "vitest";
import { createShakeDetector } from "./shakeDetector";

const START = 1_000_000;

test.each([
  ["two jolts are no shake", [0, 200], []],
  ["three jolts within three seconds are one", [0, 1000, 2900], [2900]],
  ["a jolt three seconds old is forgotten", [0, 1500, 3000], []],
  ["events 50 ms apart are one sample", [0, 50, 90], []],
  ["a second burst waits for the cool-down", [0, 200, 400, 600, 800, 1000, 4200, 4400, 4600], [400, 4600]],
])("%s", (_, jolts, shakes) => {
  const completesShake = createShakeDetector();
  const detected = jolts.filter((at, index) =>
    completesShake({ x: index % 2 ? -30 : 30, y: null, z: 0 }, START + at),
  );
  expect(detected).toEqual(shakes);
});
