/*
 * Draws one contestant of an event as a card that links to the contestant's public page. The
 * caller supplies the place and the resolved theme, so the card fetches nothing and does no
 * ranking.
 */
import { Trophy } from "lucide-react";
import { Link } from "react-router";
import { grouped, medalFor } from "@/arena/season/figures";
import { Card } from "@/ui/content/Card";
import { flagForCountryCode } from "../contestant/flag";
import { Portrait } from "../contestant/Portrait";
import type { PageantTheme } from "../theme/theme";
import type { ListedContestant } from "./api";
import { contestantPath } from "./paths";

interface ContestantCardProps {
  contestant: ListedContestant;
  /**
   * Counts from 1 in the order of the caller's list. Places 1 to 3 get a medal over the portrait;
   * from 4 on there is none.
   */
  place: number;
  /**
   * The event's slug, not the contestant's. It forms the link together with the contestant number.
   */
  slug: string;
  theme: PageantTheme;
}

export function ContestantCard({ contestant, place, slug, theme }: ContestantCardProps) {
  // The country_code column holds a country code only when the theme shows flags. Otherwise it
  // holds free text that the contestant typed, which is why it is renamed here and turned into a
  // flag only under show_country_flag. The avatar is joined in and may be absent, hence the
  // optional access to its picture below.
  const { contestant_number: number, country_code: attribute } = contestant;
  return (
    <Link to={contestantPath(slug, number)} className="min-w-0 rounded-card">
      <Card padding="none" className="relative transition-colors hover:border-accent/50">
        <Portrait
          url={contestant.avatar?.head_url}
          attribute={attribute}
          theme={theme}
          className="aspect-square"
        />
        {place <= 3 && <span className="absolute top-2 right-2 text-2xl drop-shadow">{medalFor(place)}</span>}
        <div className="flex flex-col gap-0.5 p-3">
          <p className="truncate text-muted text-xs">
            {theme.term_number_prefix}
            {number} · {theme.show_country_flag ? flagForCountryCode(attribute) : attribute}
          </p>
          <p className="truncate font-semibold">{contestant.display_name}</p>
          <p className="flex items-center gap-1.5 text-muted text-sm tabular-nums">
            <Trophy aria-hidden className="size-3.5 shrink-0 text-warning" />
            {grouped(contestant.total_votes)} · {grouped(contestant.total_engagement_points)} pts
          </p>
        </div>
      </Card>
    </Link>
  );
}
