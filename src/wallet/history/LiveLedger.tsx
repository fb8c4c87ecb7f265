import { useState } from "react";
import { useText } from "@/core/language/useText";
import { ErrorState } from "@/ui/ErrorState";
import { ListGroup } from "@/ui/ListRow";
import { LoadingState } from "@/ui/LoadingState";
import { LedgerDetailDrawer } from "./LedgerDetailDrawer";
import { LedgerList } from "./LedgerList";
import type { WalletLedgerRow } from "./ledgerRow";
import { texts } from "./texts";
import type { useWalletHistory } from "./useWalletHistory";

interface LiveLedgerProps {
  history: ReturnType<typeof useWalletHistory>;
  compact?: boolean;
}

/** A history on a card, whose entries open in the detail drawer. */
export function LiveLedger({ history, compact }: LiveLedgerProps) {
  const t = useText("zhAndTw");
  const [selected, setSelected] = useState<WalletLedgerRow | null>(null);
  const { rows, isLoading, error, refresh } = history;

  function renderEntries() {
    if (rows.length === 0 && isLoading) return <LoadingState label={t(texts.loading)} />;
    if (rows.length === 0 && error) return <ErrorState onRetry={refresh} />;
    return <LedgerList rows={rows} onSelect={setSelected} compact={compact} />;
  }

  return (
    <>
      <ListGroup>{renderEntries()}</ListGroup>
      <LedgerDetailDrawer open={selected !== null} onOpenChange={() => setSelected(null)} row={selected} />
    </>
  );
}
