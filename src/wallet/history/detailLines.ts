import type { Text } from "@/core/language/text";
import type { WalletLedgerRow } from "./ledgerRow";
import { detailTexts as texts } from "./texts";

/** A line without a value is left out. `copy` is what its copy button takes. */
export interface DetailLine {
  label: Text;
  value: string | null;
  copy?: string | null;
}

function counterparty(row: WalletLedgerRow, selfText: string): string | null {
  const { counterparty_from_user_id: from, counterparty_to_user_id: to } = row;
  if (from && from === to) {
    return `${selfText} (${row.counterparty_from_scope ?? "?"} → ${row.counterparty_to_scope ?? "?"})`;
  }
  return row.direction === "out" ? to : from;
}

/** What is particular to the entry's kind; null for a kind that has nothing. */
export function scenarioLines(row: WalletLedgerRow, t: (text: Text) => string): DetailLine[] | null {
  const session = row.stripe_session_id;
  switch (row.change_kind) {
    case "quon_purchase":
      return [
        { label: texts.stripe, value: session && `••••${session.slice(-4)}`, copy: session },
        {
          label: texts.fiat,
          value: row.fiat_amount === null ? null : `${row.fiat_amount} ${row.fiat_currency ?? ""}`,
        },
        { label: texts.paymentStatus, value: row.payment_status },
      ];
    case "transfer_in":
    case "transfer_out":
      return [{ label: texts.counterparty, value: counterparty(row, t(texts.self)) }];
    case "charge_intent":
      return [
        { label: texts.intent, value: row.intent_code },
        { label: texts.taskStatus, value: row.task_status },
        { label: texts.riskLevel, value: row.auth_risk_level },
      ];
    default:
      return null;
  }
}

export function advancedLines(row: WalletLedgerRow): DetailLine[] {
  const copyable = (label: Text, value: string | null) => ({ label, value, copy: value });
  return [
    copyable(texts.ledgerId, row.ledger_id),
    copyable(texts.idempotency, row.idempotency_key),
    { label: texts.refTable, value: row.ref_table },
    copyable(texts.refId, row.ref_id),
    copyable(texts.taskId, row.task_id),
    copyable(texts.authId, row.auth_id),
    copyable(texts.stripe, row.stripe_session_id),
  ];
}
