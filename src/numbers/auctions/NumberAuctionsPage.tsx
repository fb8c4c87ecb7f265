import { useQuery } from "@tanstack/react-query";
import { Clock, Gavel } from "lucide-react";
import { useState } from "react";
import { useSearchParams } from "react-router";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber, isZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { Alert } from "@/ui/content/Alert";
import { CardButton } from "@/ui/content/Card";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { useNavigate } from "@/ui/frame/useNavigate";
import { auctionPath, MARKET_PATH } from "../listings/paths";
import { AuctionBadges } from "./AuctionBadges";
import { type AuctionSummary, type AuctionTab, auctionsQuery } from "./api";
import { useAuctionCountdown } from "./countdown";
import { textRule, texts } from "./texts";

export default function NumberAuctionsPage() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const [tab, setTab] = useState<AuctionTab>("active");
  const auctions = useQuery(auctionsQuery(tab));
  const wanted = useSearchParams()[0].get("number");
  const isMissing =
    tab === "active" && auctions.data?.every((auction) => auction.zumi_number !== wanted) === true;
  const tabs = [
    { value: "active", label: t(texts.live) },
    { value: "pending", label: t(texts.upcoming) },
    { value: "ended", label: t(texts.ended) },
  ] as const;

  return (
    <Page
      title={t(texts.listTitle)}
      backFallback={MARKET_PATH}
      toolbar={
        <SegmentedControl label={t(texts.listTitle)} value={tab} onValueChange={setTab} options={tabs} />
      }
    >
      {wanted && isZumiNumber(wanted) && isMissing && (
        <Alert role="status">{t(texts.notRunning(formatZumiNumber(wanted)))}</Alert>
      )}
      <QueryView query={auctions} empty={<EmptyState icon={Gavel} title={t(texts.none)} />}>
        {(rows) =>
          rows.map((auction) => (
            <AuctionCard
              key={auction.id}
              auction={auction}
              onPress={() => navigate(auctionPath(auction.id))}
            />
          ))
        }
      </QueryView>
    </Page>
  );
}

function AuctionCard({ auction, onPress }: { auction: AuctionSummary; onPress: () => void }) {
  const t = useText(textRule);
  const countdown = useAuctionCountdown(auction.ends_at);
  const isLive = auction.status === "active";
  return (
    <CardButton onClick={onPress} className="tabular-nums">
      <span className="flex flex-wrap items-start justify-between gap-x-3 gap-y-1">
        <span className="flex flex-col gap-2">
          <span className="text-headline max-[22rem]:text-title">{auction.zumi_number}</span>
          <AuctionBadges auction={auction} />
        </span>
        <span className="ml-auto flex flex-col items-end">
          <span className="text-muted text-xs">{t(texts.current)}</span>
          <span className="text-accent text-title">{formatUsd(auction.current_price_usd)}</span>
        </span>
      </span>
      <span className="mt-3 flex items-center justify-between border-t pt-3 text-muted text-sm">
        {t(texts.bids(auction.bid_count))}
        <span className={isLive ? "flex items-center gap-1.5 font-medium text-warning" : undefined}>
          {isLive && <Clock aria-hidden className="size-4" />}
          {isLive ? countdown : t(auction.status === "pending" ? texts.upcoming : texts.ended)}
        </span>
      </span>
    </CardButton>
  );
}
