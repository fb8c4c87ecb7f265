/*
 * Serves the histories of the main wallet, the assistant's wallet and both together from one
 * component. The path picks the wallet, which sets the title, the rows read and what the export
 * covers.
 */
import { RefreshCw } from "lucide-react";
import { useLocation } from "react-router";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { Page } from "@/ui/frame/Page";
import type { HistoryWallet } from "./api";
import { ExportMenu } from "./ExportMenu";
import { LiveLedger } from "./LiveLedger";
import { textRule, texts } from "./texts";
import { useWalletHistory } from "./useWalletHistory";

/**
 * A path ending in `/ai/history` gives "ai" and one in `/main/history` gives "main"; other paths
 * fall through to "unified", so a mistyped route shows the combined history.
 */
function walletOfPath(path: string): HistoryWallet {
  if (path.includes("/ai/history")) return "ai";
  return path.includes("/main/history") ? "main" : "unified";
}

export default function WalletHistoryPage() {
  const t = useText(textRule);
  const wallet = walletOfPath(useLocation().pathname);
  const { query, refresh } = useWalletHistory({ wallet, pageSize: 20 });
  // False until the first page has arrived with at least one row, which keeps the export disabled
  // while loading and for an empty history.
  const hasRows = Boolean(query.data?.pages[0]?.length);

  return (
    <Page
      title={t(texts.title[wallet])}
      backFallback="/home/wallet"
      actions={
        <>
          <IconButton
            label={t(texts.refresh)}
            icon={RefreshCw}
            loading={query.isFetching && !query.isFetchingNextPage}
            onClick={refresh}
          />
          <ExportMenu wallet={wallet} disabled={!hasRows} />
        </>
      }
    >
      <LiveLedger query={query} />
    </Page>
  );
}
