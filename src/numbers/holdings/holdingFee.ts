import { serverNow } from "@/core/async/serverClock";
import { daysUntil } from "@/core/format/durations";

export interface FeeRow {
  zumi_number: string;
  billing_year: number;
  status: string;
  fee_usd: number;
  due_at: string;
}

export type HoldingFee =
  | { kind: "benefit" | "free_band" | "frozen" | "unknown" }
  | { kind: "paid"; until: string }
  | { kind: "due_soon" | "overdue"; days: number };

/** `fees` are the holder's, newest year first. */
export function holdingFeeStatus(
  number: string,
  { fees, benefitNumber }: { fees: FeeRow[]; benefitNumber: string | null },
  now = new Date(serverNow()),
): HoldingFee {
  if (number === benefitNumber) return { kind: "benefit" };

  const own = fees.filter((fee) => fee.zumi_number === number);
  const open = own.find((fee) => fee.status !== "paid" && fee.billing_year <= now.getUTCFullYear());
  if (!open) {
    const paid = own.find((fee) => fee.status === "paid");
    return paid ? { kind: "paid", until: `${paid.billing_year}-12-31` } : { kind: "unknown" };
  }

  if (!open.fee_usd) return { kind: "free_band" };
  if (open.status === "frozen") return { kind: "frozen" };
  const days = daysUntil(Date.parse(open.due_at), now.getTime());
  return { kind: days < 0 ? "overdue" : "due_soon", days: Math.abs(days) };
}
