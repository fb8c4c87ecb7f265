import { useQuery } from "@tanstack/react-query";
import { daysUntil } from "@/core/format/durations";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { Card, CardTitle } from "@/ui/content/Card";
import { QueryView } from "@/ui/frame/QueryView";
import { formatMoney } from "../season/figures";
import { DEFAULT_POOL_SHARE, DEFAULT_TICKET_PRICE, type Season } from "../season/season";
import { ticketsSoldQuery } from "./api";
import { texts } from "./texts";

export function LuckyDrawPoolCard({ config }: { config: Season }) {
  const t = useText();
  const ticketsSold = useQuery(ticketsSoldQuery);
  const price = config.lucky_ticket_price || DEFAULT_TICKET_PRICE;
  const share = config.lucky_prize_pool_pct || DEFAULT_POOL_SHARE;
  const daysLeft = daysUntil(Date.parse(config.lucky_draw_date ?? ""));

  return (
    <Card variant="accent" className="flex flex-col items-center gap-1 text-center">
      <CardTitle>{t(texts.pool)}</CardTitle>
      <QueryView query={ticketsSold}>
        {(sold) => (
          <>
            <output aria-label={t(texts.pool)} className="text-display text-warning tabular-nums">
              {formatMoney(sold * price * share, config.vote_currency)}
            </output>
            <p className="font-medium text-sm">{t(texts.poolSoFar)}</p>
            <p className="text-muted text-sm">
              {t(texts.poolShare(Math.round(share * 100), formatMoney(price, config.vote_currency, "plain")))}
            </p>
            <div className="mt-2 flex flex-wrap justify-center gap-2">
              {daysLeft > 0 && <Badge variant="secondary">{t(texts.drawIn(daysLeft))}</Badge>}
              <Badge variant="secondary">{t(texts.poolSold(sold))}</Badge>
            </div>
          </>
        )}
      </QueryView>
    </Card>
  );
}
