import { useQuery } from "@tanstack/react-query";
import { Clock, Gavel, RotateCcw, ShieldCheck } from "lucide-react";
import { type ReactNode, useState } from "react";
import { useParams } from "react-router";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { reloadQueries } from "@/core/backend/queryClient";
import { formatUsd } from "@/core/format/usd";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { AUCTIONS_PATH } from "../listings/paths";
import { AuctionBadges } from "./AuctionBadges";
import { type Auction, adoptAuction, auctionQuery } from "./api";
import { BidDialog, nextMinimumBid } from "./BidDialog";
import { BidHistory } from "./BidHistory";
import { useAuctionEndClock } from "./countdown";
import { textRule, texts } from "./texts";
import { useBid } from "./useBid";

export default function NumberAuctionPage() {
  const t = useText(textRule);
  const auction = useQuery(auctionQuery(useParams().id ?? ""));
  return (
    <QueryView
      query={auction}
      empty={<EmptyState icon={Gavel} title={t(texts.notFound)} />}
      frame={(state) => <Frame>{state}</Frame>}
    >
      {(data) => <LiveAuction auction={data} />}
    </QueryView>
  );
}

function Frame(props: { footer?: ReactNode; children: ReactNode }) {
  const t = useText(textRule);
  return <Page title={t(texts.title)} width="narrow" backFallback={AUCTIONS_PATH} {...props} />;
}

function LiveAuction({ auction }: { auction: Auction }) {
  const t = useText(textRule);
  const userId = useAuth().user?.id;
  const askToSignIn = useAskToSignIn();
  const { id, bids, tier, my_bidder_label } = auction;
  const [bidding, setBidding] = useState(false);
  const stopBidding = () => setBidding(false);
  const bid = useBid(id, stopBidding);

  const reload = () => reloadQueries(auctionQuery(id).queryKey);
  useRealtime(`auction:${id}`, {
    feeds: [
      onRows({ table: "number_auctions", event: "*", filter: `id=eq.${id}` }, (change) =>
        change.eventType === "UPDATE" ? adoptAuction(change.new) : reload(),
      ),
    ],
    onSync: reload,
  });

  const formatDate = useFormatDate(textRule);
  const upcoming = `${t(texts.upcoming)} · ${formatDate(auction.starts_at, "dateTime")}`;
  const clock = useAuctionEndClock(auction.ends_at);
  const isOpen = auction.status === "active" && clock !== null;
  const leading = bids[0]?.status === "active" && bids[0].bidder_label === my_bidder_label;
  const unpaid = bids.filter(({ status }) => status === "unpaid");
  const excluded = unpaid.some(({ bidder_label }) => bidder_label === my_bidder_label);

  function bidLabel() {
    if (excluded) return texts.excluded;
    return leading ? texts.leading : texts.bidFrom(formatUsd(nextMinimumBid(auction)));
  }

  const bidButton = (
    <Button
      size="lg"
      icon={Gavel}
      disabled={leading || excluded}
      onClick={() => (userId ? setBidding(true) : askToSignIn(t(texts.signInToBid)))}
    >
      {t(bidLabel())}
    </Button>
  );

  return (
    <Frame footer={isOpen && bidButton}>
      <Card variant="accent" className="flex flex-col gap-3 tabular-nums">
        <AuctionBadges auction={auction} />
        <p className="text-display max-[22rem]:text-headline">{auction.zumi_number}</p>
        <dl className="grid grid-cols-2 gap-3">
          <div>
            <dt className="text-muted text-xs">{t(texts.starting)}</dt>
            <dd className="text-title">{formatUsd(auction.starting_price_usd)}</dd>
          </div>
          <div>
            <dt className="text-muted text-xs">{t(texts.current)}</dt>
            <dd className="text-accent text-title">{formatUsd(auction.current_price_usd)}</dd>
          </div>
        </dl>
        <p className="flex items-center gap-1.5 border-t pt-3 text-sm">
          <Clock aria-hidden className="size-4 text-muted" />
          <span className="flex-1 font-medium">
            {isOpen ? clock : auction.status === "pending" ? upcoming : t(texts.ended)}
          </span>
          <span className="text-muted">{t(texts.bids(auction.bid_count))}</span>
        </p>
      </Card>
      {tier.required_kyc_level !== "none" && (
        <Alert role="note" variant="warning" icon={ShieldCheck}>
          {t(texts.requiresKyc(tier.required_kyc_level))}
        </Alert>
      )}
      {isOpen && unpaid.length > 0 && (
        <Alert role="note" icon={RotateCcw}>
          {t(texts.runsAgain)}
        </Alert>
      )}
      <BidHistory auction={auction} leading={leading} />
      {bidding && <BidDialog auction={auction} bid={bid} onClose={stopBidding} />}
    </Frame>
  );
}
