/*
 * Shows the balance of the treasury pools, as a total and on one card per named pool, and keeps
 * the figures current while the panel is open. The pools query supplies the user ids for a
 * realtime subscription on their wallets. An update is not written into the view; it only asks for
 * the query to be read again. Pressing a card puts that pool into state, which mounts the ledger
 * sheet until it is closed.
 */
import { useQuery } from "@tanstack/react-query";
import { HandCoins } from "lucide-react";
import { useEffect, useState } from "react";
import { coalesce } from "@/core/async/coalesce";
import { reloadQueries } from "@/core/backend/queryClient";
import { formatQuon } from "@/core/format/quon";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { Badge } from "@/ui/content/Badge";
import { Card, CardButton } from "@/ui/content/Card";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { QueryView } from "@/ui/frame/QueryView";
import { sumOf } from "../panelKit/display/figures";
import { useConsoleText } from "../panelKit/useConsoleText";
import { type Pool, poolsQuery } from "./api";
import { PoolLedgerSheet } from "./PoolLedgerSheet";
import { treasuryPoolAccounts } from "./poolAccounts";
import { texts } from "./texts";

/** One payment moves most of the pools at once. */
const PAYMENT_BURST_MS = 200;

export default function TreasuryPanel() {
  const t = useConsoleText();
  const pools = useQuery(poolsQuery);
  // Keeps the pool as it was when its card was pressed. The sheet uses only the number and the
  // user id, so a balance that moves afterwards does not make it stale.
  const [opened, setOpened] = useState<Pool | null>(null);

  // Made in a state initialiser so that one coalescer lasts through all renders. One made anew by
  // each render would know nothing of requests already waiting, and a burst would no longer merge.
  const [reload] = useState(() => coalesce(() => reloadQueries(poolsQuery.queryKey), PAYMENT_BURST_MS));
  // The cancel function is itself the cleanup, so a reload still waiting is dropped when the panel
  // unmounts.
  useEffect(() => reload.cancel, [reload]);
  // The channel name stays null until the pools have been read, because the filters need their
  // user ids. Updates and syncs go through the same coalescer and so share their reloads.
  useRealtime(pools.data ? "admin_treasury_wallets" : null, {
    feeds: (pools.data ?? []).map(({ userId }) =>
      onRows({ table: "quon_wallets", event: "UPDATE", filter: `user_id=eq.${userId}` }, reload.request),
    ),
    onSync: reload.request,
  });

  return (
    <QueryView query={pools}>
      {(accounts) => (
        <>
          <Card variant="accent" padding="lg">
            <p className="text-muted text-sm">{t(texts.total)}</p>
            <p className="wrap-anywhere text-display tabular-nums">
              {formatQuon(sumOf(accounts.map(({ balance }) => balance)), "total")}{" "}
              <span className="text-muted text-title">Quon</span>
            </p>
          </Card>
          <div className="grid @2xl:grid-cols-3 grid-cols-2 gap-3">
            {treasuryPoolAccounts.map((named) => {
              // Matched by number, not by position. A named pool that the query did not return
              // keeps its card, disabled and with a dash for its balance, while the total adds up
              // what was returned.
              const pool = accounts.find(({ number }) => number === named.number);
              return (
                <CardButton key={named.number} disabled={!pool} onClick={() => setOpened(pool ?? null)}>
                  <Badge variant="secondary">{named.number}</Badge>
                  <span className="mt-2 block text-muted text-sm">{t(named)}</span>
                  <span className="wrap-anywhere text-title tabular-nums">
                    {pool ? formatQuon(pool.balance, "total") : "—"}
                  </span>{" "}
                  <span className="text-subtle text-xs">Quon</span>
                </CardButton>
              );
            })}
          </div>
          <ListGroup>
            <ListRow icon={HandCoins} title={t(texts.settlements)} to="/home/admin/settlements" />
          </ListGroup>
          {opened && <PoolLedgerSheet pool={opened} onClose={() => setOpened(null)} />}
        </>
      )}
    </QueryView>
  );
}
