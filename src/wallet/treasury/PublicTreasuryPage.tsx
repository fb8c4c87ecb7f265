/*
 * Shows the ledger of a pool to whoever opens its address. The number in the path and the page
 * index choose the query, and its rows supply both the pool's own figures and the entries.
 * Loading, a pool that is not public and other failures are dealt with first, each by an early
 * return, so the page below can rely on having a pool. Turning a page changes the index, which
 * brings the next rows.
 */
import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { Landmark, ShieldCheck } from "lucide-react";
import { useEffect, useRef, useState } from "react";
import { useParams } from "react-router";
import { failureCode } from "@/core/backend/failureCode";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { IconTile } from "@/ui/content/IconTile";
import { EmptyState } from "@/ui/frame/EmptyState";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { Page } from "@/ui/frame/Page";
import { PUBLIC_LEDGER_PAGE_SIZE, poolLedgerQuery } from "./api";
import { PoolEntries } from "./PoolEntries";
import { PoolFigures } from "./PoolFigures";
import { setSharingTags, tabTitle } from "./sharingTags";
import { textRule, texts } from "./texts";

export default function PublicTreasuryPage() {
  const { zumi_number = "" } = useParams();
  // The key mounts a new ledger for each number. Without it, another pool would open at the page
  // index of the last one and show that pool's rows while its own were loading.
  return <PoolLedger key={zumi_number} zumiNumber={zumi_number} />;
}

function PoolLedger({ zumiNumber }: { zumiNumber: string }) {
  const t = useText(textRule);
  const scroller = useRef<HTMLDivElement>(null);
  const [pageIndex, setPageIndex] = useState(0);
  // The previous page's rows stay in place while the next ones load, so `isPending` brings up the
  // loading state only when there is nothing to show yet.
  const {
    data: rows = [],
    error,
    isPending,
    refetch,
  } = useQuery({ ...poolLedgerQuery(zumiNumber, pageIndex), placeholderData: keepPreviousData });
  // The first row stands for the pool. It may have no `entry_id` and still carry the pool's
  // figures, so it is taken before such rows are filtered out for the list.
  const [pool] = rows;

  useEffect(() => {
    // Waits for the name, so the tags are not set while loading or after a failure.
    if (pool?.pool_name) setSharingTags(pool, zumiNumber);
  }, [pool, zumiNumber]);

  if (isPending) return <LoadingState className="h-full" />;
  // Has to come before the check for a missing pool, which would offer a retry for a pool that is
  // not public.
  if (failureCode(error) === "pool_not_public") {
    return (
      <EmptyState
        className="h-full"
        icon={Landmark}
        title={<span className="text-display">404</span>}
        description={t(texts.notPublic)}
        action={
          <ButtonLink variant="outline" to="/home">
            {t(texts.backHome)}
          </ButtonLink>
        }
      />
    );
  }
  // An answer without rows ends here too, not only a failed request.
  if (!pool) return <ErrorState className="h-full" title={t(texts.failed)} onRetry={refetch} />;

  // The page count is rounded up, so a part-filled last page can be reached. With 0 entries it
  // would be 0 and is raised to 1.
  return (
    <Page topLevel scrollRef={scroller} className="bg-aurora">
      <header className="wrap-anywhere flex flex-col gap-2 pt-4 pb-2 md:pt-10">
        <IconTile icon={Landmark} tone="brand" size="lg" className="mb-3" />
        <div className="flex gap-2">
          <Badge variant="outline" className="font-mono">
            {zumiNumber}
          </Badge>
          <Badge variant="accent" icon={ShieldCheck}>
            {t(texts.publicLedger)}
          </Badge>
        </div>
        <h1 data-tab-title={tabTitle(pool)} className="text-headline md:text-display">
          {pool.pool_name}
        </h1>
        <p className="text-muted">{pool.pool_purpose}</p>
      </header>
      <PoolFigures pool={pool} />
      <PoolEntries
        entries={rows.filter((row) => row.entry_id)}
        pageIndex={pageIndex}
        pageCount={Math.max(1, Math.ceil(pool.pool_entry_count / PUBLIC_LEDGER_PAGE_SIZE))}
        onTurn={(index) => {
          setPageIndex(index);
          // The list changes in place, so without this the reader would stay down at the buttons.
          scroller.current?.scrollTo({ top: 0 });
        }}
      />
      <footer className="text-center text-subtle text-xs">{t(texts.footer)}</footer>
    </Page>
  );
}
