/*
 * Shows the paid side of the vote sheet for one vote type. It looks up that type's price in the
 * season and hands the completed order to the voting panel, or shows a notice and a disabled
 * button if there is no price. The lucky type also gets a card about the draw, with the prize pool
 * if that is not zero.
 */
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { formatMoney } from "../season/figures";
import type { Season } from "../season/season";
import { texts } from "./texts";
import { VotingPanel, type VotingPanelProps } from "./VotingPanel";

interface PaidVoteTabProps extends Omit<VotingPanelProps, "order"> {
  season: Season | null;
  /**
   * The caller leaves out price and currency, because both are filled in here from the season.
   */
  vote: Omit<VotingPanelProps["order"], "price" | "currency">;
}

export function PaidVoteTab({ season, vote, ...panel }: PaidVoteTabProps) {
  const { lang } = panel;
  const isOnSale = vote.voteType === "normal" || season?.lucky_draw_enabled;
  // The vote type names the column: "lucky" reads `price_lucky_vote`. A missing season, a lucky
  // vote with the draw disabled, a missing price and a price of 0 are all falsy, and so count as
  // not on sale.
  const price = isOnSale && season?.[`price_${vote.voteType}_vote`];
  return (
    <>
      {vote.voteType === "lucky" && (
        <Card variant="inset" padding="sm" className="flex items-center gap-3">
          <div className="min-w-0 flex-1">
            <p className="font-semibold text-sm">{texts.luckyHeading[lang]}</p>
            <p className="text-muted text-xs">{texts.luckyNote[lang]}</p>
          </div>
          {season?.prize_pool ? (
            <p className="text-right text-muted text-xs">
              {texts.prizePool[lang]}
              <span className="block text-title text-warning tabular-nums">
                {formatMoney(season.prize_pool, season.vote_currency, "grouped")}
              </span>
            </p>
          ) : null}
        </Card>
      )}
      {price ? (
        <>
          <p className="text-center text-title tabular-nums">
            {texts.perVote(formatMoney(price, season.vote_currency))[lang]}
          </p>
          <VotingPanel order={{ ...vote, price, currency: season.vote_currency }} {...panel} />
        </>
      ) : (
        <>
          <p className="py-4 text-center text-muted">{texts.noPrice[lang]}</p>
          <Button block size="lg" variant="secondary" disabled>
            {texts.comingSoon[lang]}
          </Button>
        </>
      )}
    </>
  );
}
