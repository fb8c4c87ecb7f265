import { expect, test } from "vitest";
import { listingFigures, sellerAmount, yuanOf } from "./shares";

test.each([
  [10, 60, "50.0", 6, 4.2],
  [1, 60, "5.0", 0.6, 0.4],
  [7, 60, "35.0", 4.2, 2.9],
  [9, 60, "45.0", 5.4, 3.7],
  [9, 50, "45.0", 4.5, 3.1],
])("of a price of %d, %d%% are shown: %s yuan, %d, or %d on iOS", (price, percent, yuan, ...creator) => {
  const { creator: receives, creatorOnIos } = listingFigures(price, percent);
  expect([yuanOf(price), receives, creatorOnIos]).toEqual([yuan, ...creator]);
});

test("shares of Quon are exact", () => {
  expect([sellerAmount(10, 60), sellerAmount(10, 95), sellerAmount(18, 55.5)]).toEqual([
    "6.00",
    "9.50",
    "9.99",
  ]);
});
