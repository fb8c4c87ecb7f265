import { useQuery } from "@tanstack/react-query";
import { Trophy } from "lucide-react";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { formatMoney } from "../season/figures";
import { DEFAULT_TICKET_PRICE, type Season } from "../season/season";
import { ticketsSoldQuery } from "./api";
import { texts } from "./texts";

const HIGHLIGHT_MARKS = ["⚡", "🔋", "💎"];

interface GrandPrizeCardProps {
  config: Season;
  /** Left out while no tickets are sold. */
  onBuyTicket?: () => void;
}

export function GrandPrizeCard({ config, onBuyTicket }: GrandPrizeCardProps) {
  const t = useText();
  const { data: sold } = useQuery(ticketsSoldQuery);
  const [prize] = config.lucky_prizes;
  if (!prize) return null;

  const picture = prize.image_url || settings.grandPrizePictureUrl;
  const highlights = (prize.description ?? "").split("·").map((part) => part.trim());
  const ticketPrice = formatMoney(
    config.lucky_ticket_price || DEFAULT_TICKET_PRICE,
    config.vote_currency,
    "plain",
  );

  return (
    <Card padding="none" className="shrink-0 border-warning/30">
      <div className="wrap-anywhere px-4 py-3 text-center">
        <p className="font-semibold text-warning text-xs tracking-wider">🏆 GRAND PRIZE · 头等大奖</p>
        <h2 className="text-title">{prize.name}</h2>
      </div>
      <div className="relative grid h-55 place-items-center bg-brand text-white">
        {picture ? (
          <img src={picture} alt="" className="absolute size-full object-cover" />
        ) : (
          <Trophy aria-hidden className="size-20" />
        )}
        <p className="absolute inset-x-0 bottom-0 bg-linear-to-t from-black/70 px-4 pt-12 pb-3 font-bold">
          {settings.wordmark}
        </p>
      </div>
      <div className="flex flex-col gap-3 p-4">
        <ul className="flex gap-2 empty:hidden">
          {HIGHLIGHT_MARKS.map(
            (mark, index) =>
              highlights[index] && (
                <li
                  key={mark}
                  className="min-w-0 flex-1 rounded-control bg-fill px-1 py-2 text-center text-xs"
                >
                  <span className="block text-base">{mark}</span>
                  {highlights[index]}
                </li>
              ),
          )}
        </ul>
        <div className="flex items-baseline justify-between gap-3">
          <div>
            {prize.value > 0 && (
              <p className="font-semibold text-warning tabular-nums">
                {t(texts.value(formatMoney(prize.value, prize.currency || config.vote_currency, "grouped")))}
              </p>
            )}
            {prize.delivery && <p className="text-muted text-xs">{prize.delivery}</p>}
          </div>
          {sold !== undefined && <p className="text-muted text-sm">{t(texts.prizeSold(sold))}</p>}
        </div>
        {onBuyTicket && (
          <Button block variant="soft" onClick={onBuyTicket}>
            {t(texts.buyTicket(ticketPrice))}
          </Button>
        )}
      </div>
    </Card>
  );
}
