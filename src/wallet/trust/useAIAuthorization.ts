/*
 * Supplies the user's current AI spending limits as a live value. A read fetches the newest
 * unrevoked row, drops it if expired, and otherwise normalises it; changes to the table trigger a
 * fresh read.
 */
import { serverNow } from "@/core/async/serverClock";
import type { Row } from "@/core/backend/client";
import { onRows } from "@/core/realtime/feeds";
import { useLiveRow } from "../balance/useLiveRow";
import { readNewestAuthorization } from "./api";

export type ActiveAIAuthorization = ReturnType<typeof normalise>;

/**
 * Turns the caps into numbers and replaces null lists and settings with defaults. The stop-loss
 * percentage and expiry keep their null.
 */
function normalise(row: Row<"ai_authorizations">) {
  return {
    id: row.id,
    per_call_cap_quon: Number(row.per_call_cap_quon),
    daily_cap_quon: Number(row.daily_cap_quon),
    monthly_cap_quon: Number(row.monthly_cap_quon),
    scope_assets: row.scope_assets ?? [],
    scope_actions: row.scope_actions ?? [],
    scope_apps: row.scope_apps ?? [],
    risk_level: row.risk_level ?? "conservative",
    circuit_stop_loss_pct: row.circuit_stop_loss_pct,
    auto_halt: row.auto_halt ?? false,
    allowed_levels: row.allowed_levels ?? [],
    expires_at: row.expires_at,
    created_at: row.created_at,
  };
}

/** Only the newest unrevoked row counts: when it has expired, no older one takes its place. */
async function readActiveAuthorization(userId: string): Promise<ActiveAIAuthorization | null> {
  const row = await readNewestAuthorization(userId);
  // A row without expires_at does not expire, and one expiring at this very moment already counts
  // as expired.
  if (!row || (row.expires_at && Date.parse(row.expires_at) <= serverNow())) return null;
  return normalise(row);
}

/** The limits within which the assistant may spend, live. */
export function useAIAuthorization() {
  const { value: auth, ...status } = useLiveRow({
    topic: "ai_auth",
    read: readActiveAuthorization,
    // Reloads instead of using the changed row, so the newest-row choice and expiry check are
    // applied again.
    follow: (filter, { reload }) => onRows({ table: "ai_authorizations", event: "*", filter }, reload),
  });
  return { auth, hasActive: auth !== null, ...status };
}
