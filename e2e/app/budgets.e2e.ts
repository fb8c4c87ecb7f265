import { expect } from "@playwright/test";
import { FIRST_LOADS } from "../fixtures/firstLoad.ts";
import { test } from "../fixtures/test.ts";

for (const { name, atMostKilobytes, load } of FIRST_LOADS) {
  test(`${name} shows within ${atMostKilobytes} kB, without code that is not needed yet`, async ({
    newPage,
  }) => {
    const { kilobytes, tooEarly } = await load(newPage);
    expect.soft(kilobytes).toBeLessThanOrEqual(atMostKilobytes);
    expect(tooEarly).toEqual([]);
  });
}
