import * as z from "zod/mini";
import { formatQuon, type QuonForm } from "@/core/format/quon";

const optionalText = z.nullable(z.string());

/** A view's generated type makes every column nullable, so its rows are parsed instead. */
export const ledgerRowSchema = z.object({
  ledger_id: z.string(),
  wallet: z.string(),
  change_kind: z.string(),
  direction: z.string(),
  amount: z.number(),
  currency: z.string(),
  balance_after: z.number(),
  created_at: z.string(),
  note: optionalText,
  intent_code: optionalText,
  task_status: optionalText,
  auth_risk_level: optionalText,
  stripe_session_id: optionalText,
  fiat_amount: z.nullable(z.number()),
  fiat_currency: optionalText,
  payment_status: optionalText,
  counterparty_from_user_id: optionalText,
  counterparty_to_user_id: optionalText,
  counterparty_from_scope: optionalText,
  counterparty_to_scope: optionalText,
  idempotency_key: optionalText,
  ref_table: optionalText,
  ref_id: optionalText,
  task_id: optionalText,
  auth_id: optionalText,
});

export type WalletLedgerRow = z.infer<typeof ledgerRowSchema>;

/** The amount with its sign and currency. By default only one below 1 gets four decimals. */
export function signedAmount(
  row: WalletLedgerRow,
  form: QuonForm = row.amount < 1 ? "exact" : "balance",
): string {
  return `${row.direction === "in" ? "+" : "-"}${formatQuon(row.amount, form)} ${row.currency}`;
}
