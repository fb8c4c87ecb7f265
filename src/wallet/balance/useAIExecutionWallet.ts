/*
 * Follows the assistant's wallet row through `useLiveRow` and derives plain figures and flags from
 * it. An insert or update replaces the cached row directly, while a deletion triggers a new read.
 */
import type { Row } from "@/core/backend/client";
import { onRows } from "@/core/realtime/feeds";
import { readAIExecutionWallet } from "./api";
import { useLiveRow } from "./useLiveRow";

export type AIExecutionWalletSnapshot = ReturnType<typeof snapshotOf>;

/**
 * `Number` makes the amounts fit for arithmetic even if they arrive as strings.
 */
function snapshotOf(row: Row<"ai_execution_wallets">) {
  return {
    ai_id: row.ai_id,
    balance: Number(row.balance),
    daily_used: Number(row.daily_used),
    monthly_used: Number(row.monthly_used),
    killed_at: row.killed_at,
    paused: Boolean(row.paused),
    paused_reason: row.paused_reason,
    paused_until: row.paused_until,
  };
}

/** The only wallet that the assistant may spend from, live. It exists once it has been topped up. */
export function useAIExecutionWallet() {
  const { value: row, ...status } = useLiveRow({
    topic: "ai_wallet",
    read: readAIExecutionWallet,
    follow: (filter, { reload, replace }) =>
      onRows({ table: "ai_execution_wallets", event: "*", filter }, (change) =>
        change.eventType === "DELETE" ? reload() : replace(change.new),
      ),
  });
  // Null while loading and after a failed first read, just as when there is no wallet. `balance`
  // is then 0 and `exists` false, so check `isLoading` and `error` before relying on either.
  const snapshot: AIExecutionWalletSnapshot | null = row && snapshotOf(row);
  return {
    row,
    snapshot,
    balance: snapshot?.balance ?? 0,
    exists: row !== null,
    isKilled: Boolean(snapshot?.killed_at),
    isPaused: snapshot?.paused ?? false,
    ...status,
  };
}
