import { expect, test } from "vitest";
import { type FeeRow, type HoldingFee, holdingFeeStatus } from "./holdingFee";

const NUMBER = "21730459437";
const fee = (columns: Partial<FeeRow>): FeeRow => ({
  zumi_number: NUMBER,
  billing_year: 2026,
  status: "pending",
  fee_usd: 3.47,
  due_at: "2026-06-11T00:00:00Z",
  ...columns,
});

test.each<[FeeRow[], HoldingFee]>([
  [[fee({ zumi_number: "21150000001" })], { kind: "unknown" }],
  [[fee({})], { kind: "due_soon", days: 10 }],
  [[fee({ status: "overdue", due_at: "2026-05-31T12:00:00Z" })], { kind: "due_soon", days: 0 }],
  [[fee({ due_at: "2026-05-29T00:00:00Z" })], { kind: "overdue", days: 3 }],
  [[fee({ status: "frozen" })], { kind: "frozen" }],
  [[fee({ fee_usd: 0 })], { kind: "free_band" }],
  [[fee({ billing_year: 2027 }), fee({ status: "paid" })], { kind: "paid", until: "2026-12-31" }],
])("bills %# give their state", (fees, state) => {
  expect(holdingFeeStatus(NUMBER, { fees, benefitNumber: null }, new Date("2026-06-01"))).toEqual(state);
});
