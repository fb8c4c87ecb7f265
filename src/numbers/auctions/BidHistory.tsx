import { Crown } from "lucide-react";
import { formatUsd } from "@/core/format/usd";
import { untranslated } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Section } from "@/ui/frame/Section";
import type { Tone } from "@/ui/tone";
import type { Auction } from "./api";
import { BID_STATUS_LABELS, textRule, texts } from "./texts";

const STATUS_TONES: Partial<Record<string, Tone>> = { active: "success", won: "accent" };

interface BidHistoryProps {
  auction: Auction;
  leading: boolean;
}

export function BidHistory({ auction: { bids, my_bidder_label }, leading }: BidHistoryProps) {
  const t = useText(textRule);
  const lead = (
    <Badge variant="success" icon={Crown}>
      {t(texts.youLead)}
    </Badge>
  );
  return (
    <Section title={t(texts.history)} action={leading && lead}>
      <ListGroup>
        {bids.length === 0 && <p className="py-8 text-center text-muted text-sm">{t(texts.noBids)}</p>}
        {bids.map(({ id, bidder_label, bid_amount_usd, status }) => (
          <ListRow
            key={id}
            title={bidder_label === my_bidder_label ? t(texts.you) : `${bidder_label.slice(0, 6)}…`}
            value={<span className="font-semibold text-fg">{formatUsd(bid_amount_usd)}</span>}
            trailing={
              <Badge variant={STATUS_TONES[status] ?? "neutral"}>
                {t(BID_STATUS_LABELS[status] ?? untranslated(status))}
              </Badge>
            }
          />
        ))}
      </ListGroup>
    </Section>
  );
}
