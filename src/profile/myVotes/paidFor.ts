import { formatQuon } from "@/core/format/quon";
import { formatUsd } from "@/core/format/usd";
import type { MyVote } from "./api";

/** The arena takes a card, a pageant Quon. A test of a pageant names a price and charges nothing. */
export function paidFor(votes: Pick<MyVote, "amount_paid" | "paid_quon" | "test_mode">[]) {
  const usd = votes.reduce((total, vote) => total + vote.amount_paid, 0);
  const quon = votes.reduce((total, vote) => total + (vote.test_mode ? 0 : (vote.paid_quon ?? 0)), 0);
  return [usd > 0 && formatUsd(usd, "cents"), quon > 0 && `${formatQuon(quon, "total")} Quon`]
    .filter(Boolean)
    .join(" + ");
}
