import { expect, test } from "vitest";
import { listingFigures, salesFigures, sellerAmount } from "./shares";

test.each([
  [10, "50.0", 6, 4.2],
  [1, "5.0", 0.6, 0.4],
  [7, "35.0", 4.2, 2.9],
  [9, "45.0", 5.4, 3.7],
])("a price of %d is %s yuan and earns %d, or %d on iOS", (price, yuan, creator, creatorOnIos) => {
  expect(listingFigures(price)).toEqual({ yuan, creator, creatorOnIos });
});

test.each([
  [[], 0, 0],
  [[3], 3, 1.8],
  [[1.1, 2.2], 3.3, 1.98],
  [[30, 3.33], 33.33, 19.99],
])("sales of %j are %d gross and %d net", (totals, gross, net) => {
  expect(salesFigures(totals)).toEqual({ gross, net });
});

test("the seller's amount follows the kind of product", () => {
  expect([sellerAmount(10, "digital"), sellerAmount(10, "physical")]).toEqual(["6.00", "9.50"]);
});
