/*
 * Draws the top of a contestant's page: the portrait with number and attribute laid over it, then
 * the name, bio and two totals. The theme decides the number's prefix and whether the attribute is
 * marked by a flag or by a label, and the same choice drives the portrait's fallback.
 */
import { Heart, Sparkles } from "lucide-react";
import { grouped } from "@/arena/season/figures";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { type PageantTheme, termOf } from "../theme/theme";
import type { ContestantProfile } from "./api";
import { flagForCountryCode } from "./flag";
import { Portrait } from "./Portrait";
import { StatTile } from "./StatTile";
import { texts } from "./texts";

interface ContestantHeaderProps {
  profile: ContestantProfile;
  theme: PageantTheme;
}

/**
 * The avatar may be null, in which case Portrait receives no URL and draws its fallback. A null or
 * empty bio leaves out its paragraph.
 */
export function ContestantHeader({ profile: { contestant, avatar }, theme }: ContestantHeaderProps) {
  const t = useText();
  // Despite its name, country_code holds whatever attribute the contest asks for. It is a country
  // in the pageant preset, but a talent type or a genre in others.
  const attribute = contestant.country_code;
  // With flags on, the code follows its flag; otherwise it follows the theme's own label and a
  // colon.
  const attributeMark = theme.show_country_flag
    ? flagForCountryCode(attribute)
    : `${t(termOf(theme, "attribute_label"))}:`;

  return (
    <div className="grid items-end gap-5 sm:grid-cols-2">
      <Card padding="none" className="relative w-full justify-self-center max-sm:short:max-w-60">
        <Portrait url={avatar?.full_url} attribute={attribute} theme={theme} className="aspect-3/4" />
        <div className="absolute inset-x-3 top-3 flex justify-between gap-3">
          <Badge>
            {theme.term_number_prefix}
            {contestant.contestant_number}
          </Badge>
          <span className="truncate rounded-full bg-raised px-2 py-0.5 font-semibold text-xs">
            {attributeMark} {attribute}
          </span>
        </div>
      </Card>
      <div className="flex min-w-0 flex-col gap-4">
        <div className="wrap-anywhere">
          <h2 className="text-headline">{contestant.display_name}</h2>
          {contestant.bio && <p className="mt-1 text-muted">{contestant.bio}</p>}
        </div>
        <div className="grid grid-cols-2 gap-3">
          <StatTile icon={Heart} label={t(texts.votes)} value={grouped(contestant.total_votes)} />
          <StatTile icon={Sparkles} label="Engagement" value={grouped(contestant.total_engagement_points)} />
        </div>
      </div>
    </div>
  );
}
