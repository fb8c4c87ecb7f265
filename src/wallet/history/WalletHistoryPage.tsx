import { RefreshCw } from "lucide-react";
import { useLocation } from "react-router";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/Button";
import { IconButton } from "@/ui/IconButton";
import { Page } from "@/ui/Page";
import type { HistoryWallet } from "./api";
import { ExportMenu } from "./ExportMenu";
import { LiveLedger } from "./LiveLedger";
import { texts } from "./texts";
import { useWalletHistory } from "./useWalletHistory";

function walletOfPath(path: string): HistoryWallet {
  if (path.includes("/ai/history")) return "ai";
  return path.includes("/main/history") ? "main" : "unified";
}

export default function WalletHistoryPage() {
  const t = useText("zhAndTw");
  const wallet = walletOfPath(useLocation().pathname);
  const history = useWalletHistory({ wallet, pageSize: 20 });
  const hasRows = history.rows.length > 0;

  return (
    <Page
      title={t(texts.title[wallet])}
      backFallback="/home/wallet"
      actions={
        <>
          <IconButton
            label={t(texts.refresh)}
            icon={RefreshCw}
            loading={history.isLoading}
            onClick={history.refresh}
          />
          <ExportMenu wallet={wallet} disabled={!hasRows} />
        </>
      }
    >
      <LiveLedger history={history} />
      {hasRows && history.hasMore && (
        <Button variant="outline" loading={history.isLoadingMore} onClick={history.loadMore}>
          {t(history.isLoadingMore ? texts.loading : texts.loadMore)}
        </Button>
      )}
    </Page>
  );
}
