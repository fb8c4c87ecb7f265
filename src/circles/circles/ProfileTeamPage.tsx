/*
 * Lists the same two circles as direct and indirect team, with ids masked and rows that do not
 * open. One filter, chosen by chip, applies to both sections at once. It goes down to the query,
 * so the server picks the rows and the page filters nothing itself.
 */
import { UserRound } from "lucide-react";
import { useState } from "react";
import { HiddenPastNotice } from "@/core/auth/HiddenPast";
import { toDateTimeLocal } from "@/core/format/dates";
import { useText } from "@/core/language/useText";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import type { CircleMember, TeamFilter } from "./api";
import { CircleSection } from "./CircleSection";
import { maskReferredId } from "./masks";
import { texts } from "./texts";
import { useCircleShares } from "./useCircleShares";

/**
 * The chips appear in this order. Each value is also a key of `texts`, so a new filter needs a
 * label there too.
 */
const FILTERS: TeamFilter[] = ["all", "active", "pending"];

export default function ProfileTeamPage() {
  const t = useText("zhOnly");
  const shares = useCircleShares();
  const [filter, setFilter] = useState<TeamFilter>("all");

  // `is_valid` decides both tone and badge, and the "active" and "pending" filters select by the
  // same field. An id such as "abcdefghijkl" shows as "abc****ijkl"; one of up to 8 characters
  // stays whole. Of the joining time, only the part before the "T" is shown, which is the date.
  const row = ({ referred_id, created_at, is_valid }: CircleMember) => (
    <ListRow
      key={referred_id}
      icon={UserRound}
      tone={is_valid ? "success" : "neutral"}
      title={<span className="font-mono">{maskReferredId(referred_id)}</span>}
      description={toDateTimeLocal(created_at).split("T")[0]}
      value={
        <Badge variant={is_valid ? "success" : "neutral"}>{t(is_valid ? texts.active : texts.pending)}</Badge>
      }
    />
  );

  return (
    <Page title={t(texts.team)} backFallback="/home/profile">
      <HiddenPastNotice />
      <p className="text-muted text-xs">{t(texts.ofWhat)}</p>
      <ChipRow>
        {FILTERS.map((choice) => (
          <Chip key={choice} selected={choice === filter} onClick={() => setFilter(choice)}>
            {t(texts[choice])}
          </Chip>
        ))}
      </ChipRow>
      <CircleSection
        level={1}
        filter={filter}
        title={t(texts.directTeam(shares.first))}
        empty={t(texts.none)}
      >
        {row}
      </CircleSection>
      <CircleSection
        level={2}
        filter={filter}
        title={t(texts.indirectTeam(shares.second))}
        empty={t(texts.none)}
      >
        {row}
      </CircleSection>
    </Page>
  );
}
