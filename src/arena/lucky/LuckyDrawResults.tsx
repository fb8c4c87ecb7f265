import { useQuery } from "@tanstack/react-query";
import { formatDate } from "@/core/format/dates";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { formatMoney, medalFor } from "../season/figures";
import type { Season } from "../season/season";
import { drawResultsQuery } from "./api";
import { texts } from "./texts";

export function LuckyDrawResults({ season }: { season: Season | null }) {
  const t = useText();
  const results = useQuery(drawResultsQuery(season?.id));
  return (
    <QueryView
      query={results}
      loading={null}
      empty={
        <Card variant="inset" className="text-center text-muted text-sm">
          {t(texts.noResults)}
        </Card>
      }
    >
      {(winners) => (
        <Section title={t(texts.results)}>
          <ListGroup>
            {winners.map((winner) => (
              <ListRow
                key={winner.id}
                leading={
                  <span className="min-w-7 text-center font-bold text-xl">{medalFor(winner.prize_rank)}</span>
                }
                title={winner.winner_name || t(texts.anonymous)}
                description={
                  <span className="text-xs">{`Zumi:${winner.winner_zumi_number} · 🎫 ${winner.ticket_number}`}</span>
                }
                value={
                  <>
                    <span className="block font-semibold text-body text-warning">
                      {formatMoney(winner.prize_amount, season?.vote_currency, "whole")}
                    </span>
                    <span className="text-xs">{formatDate(winner.drawn_at, "date")}</span>
                  </>
                }
              />
            ))}
          </ListGroup>
        </Section>
      )}
    </QueryView>
  );
}
