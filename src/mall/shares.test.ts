import { expect, test } from "vitest";
import { listingFigures, sellerAmount } from "./shares";

test.each([
  [10, 60, 6, 4.2],
  [1, 60, 0.6, 0.4],
  [7, 60, 4.2, 2.9],
  [9, 60, 5.4, 3.7],
  [9, 50, 4.5, 3.1],
])("of a price of %d, %d%% are shown: %d, or %d on iOS", (price, percent, ...creator) => {
  const { creator: receives, creatorOnIos } = listingFigures(price, percent);
  expect([receives, creatorOnIos]).toEqual(creator);
});

test("shares of Quon are exact", () => {
  expect([sellerAmount(10, 60), sellerAmount(10, 95), sellerAmount(18, 55.5)]).toEqual([
    "6.00",
    "9.50",
    "9.99",
  ]);
});
