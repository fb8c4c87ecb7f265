import { ReceiptText } from "lucide-react";
import { useState } from "react";
import { EmptyPast, HiddenPastNotice } from "@/core/auth/HiddenPast";
import { useText } from "@/core/language/useText";
import { ListGroup } from "@/ui/content/ListRow";
import { PagedList, type PagedRead } from "@/ui/frame/PagedList";
import { LedgerDetailDrawer } from "./LedgerDetailDrawer";
import { LedgerList } from "./LedgerList";
import type { WalletLedgerRow } from "./ledgerRow";
import { textRule, texts } from "./texts";

interface LiveLedgerProps {
  query: PagedRead<WalletLedgerRow>;
  /** Only the first page, without intent codes. */
  compact?: boolean;
}

/** A history on a card, whose entries open in the detail drawer. */
export function LiveLedger({ query, compact }: LiveLedgerProps) {
  const t = useText(textRule);
  const [selected, setSelected] = useState<WalletLedgerRow | null>(null);

  return (
    <>
      <PagedList
        query={compact ? { ...query, hasNextPage: false } : query}
        // Whatever follows a short history must not sink as the entries arrive.
        empty={<EmptyPast icon={ReceiptText} title={t(texts.empty)} />}
        frame={(state) => <ListGroup>{state}</ListGroup>}
        moreLabel={t(texts.loadMore)}
      >
        {(rows) => (
          <>
            <HiddenPastNotice />
            <ListGroup>
              <LedgerList rows={rows} onSelect={setSelected} compact={compact} />
            </ListGroup>
          </>
        )}
      </PagedList>
      <LedgerDetailDrawer open={selected !== null} onOpenChange={() => setSelected(null)} row={selected} />
    </>
  );
}
