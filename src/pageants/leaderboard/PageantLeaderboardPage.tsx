/*
 * Shows an event's standings, with the split of votes by kind and a link to each contestant.
 * EventView supplies the event, and Leaderboard then loads the standings by its id. The query
 * repeats itself every 30 seconds and reads at most 100 rows, so the figures change without a
 * reload by the user. Whether voting is open is worked out once for the event and handed to the
 * cards.
 */
import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { Trophy } from "lucide-react";
import { grouped, medalFor } from "@/arena/season/figures";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import type { PageantEvent } from "../events/api";
import { EventView } from "../events/EventView";
import { contestantPath, eventPath } from "../events/paths";
import { useWhyClosed } from "../vote/useWhyClosed";
import { leaderboardQuery, type Standing } from "./api";
import { texts } from "./texts";

interface StandingCardProps {
  row: Standing;
  slug: string;
  /**
   * Changes only the button's label. The link goes to the contestant's page in both cases, so
   * results stay reachable after voting has closed.
   */
  takesVotes: boolean;
}

/**
 * The rank comes with the row and isn't counted from its position in the list. Rank 1 gets the
 * accent card and ranks 1 to 3 a larger medal; medalFor is asked for the later ranks too, so it
 * must give something fit to show for them.
 */
function StandingCard({ row, slug, takesVotes }: StandingCardProps) {
  const t = useText();
  return (
    <Card variant={row.rank === 1 ? "accent" : "default"} className="flex flex-col gap-3">
      <div className="flex flex-wrap items-center gap-3">
        <span className={clsx("w-9 shrink-0 text-center font-bold text-muted", row.rank <= 3 && "text-3xl")}>
          {medalFor(row.rank)}
        </span>
        <div className="min-w-0 flex-1 basis-24">
          <p className="wrap-anywhere font-semibold">
            {row.display_name} · #{row.contestant_number}
          </p>
          <p className="truncate text-muted text-sm">🌏 {row.country_code}</p>
        </div>
        <div className="ml-auto text-right">
          <p className="text-headline">{grouped(row.total_votes)}</p>
          <p className="text-muted text-xs">{t(texts.total)}</p>
        </div>
      </div>
      <div className="flex items-center justify-between gap-3 border-t pt-3">
        <p className="text-muted text-xs">{t(texts.byMode(row))}</p>
        <ButtonLink
          size="sm"
          variant="soft"
          className="shrink-0"
          to={contestantPath(slug, row.contestant_number)}
        >
          {t(takesVotes ? texts.vote : texts.view)}
        </ButtonLink>
      </div>
    </Card>
  );
}

function Leaderboard({ event }: { event: PageantEvent }) {
  const t = useText();
  const standings = useQuery(leaderboardQuery(event.id));
  // The hook answers with a reason when voting is closed, so no reason means open. It is called
  // here and not in the cards, so the question is put once per event instead of once per row.
  const takesVotes = !useWhyClosed(event);
  return (
    <Page
      title={event.name}
      subtitle={t(texts.live)}
      leading={<IconTile icon={Trophy} tone="warning" size="sm" />}
      alwaysBackTo={eventPath(event.slug)}
    >
      <QueryView query={standings} empty={<EmptyState icon={Trophy} title={t(texts.noVotes)} />}>
        {(rows) => (
          <ol aria-label={t(texts.title)} className="flex flex-col gap-3 tabular-nums">
            {rows.map((row) => (
              <li key={row.contestant_id}>
                <StandingCard row={row} slug={event.slug} takesVotes={takesVotes} />
              </li>
            ))}
          </ol>
        )}
      </QueryView>
    </Page>
  );
}

/**
 * Passes its own title to EventView, so the page is headed "Leaderboard" while the event loads and
 * by the event's name afterwards.
 */
export default function PageantLeaderboardPage() {
  return <EventView title={texts.title}>{(event) => <Leaderboard event={event} />}</EventView>;
}
