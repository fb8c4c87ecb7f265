/*
 * Shows the points summary above the ledger, which chips narrow to one circle. The chosen circle
 * lives in the address's search parameters and not in component state, so it survives a reload and
 * can be linked to. The rows are filtered on the client and then revealed twelve at a time.
 */
import { useQuery } from "@tanstack/react-query";
import { Sparkles } from "lucide-react";
import { useSearchParams } from "react-router";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { useText } from "@/core/language/useText";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { GrowingList } from "@/ui/content/GrowingList";
import { ListGroup } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { movementsQuery } from "./api";
import { MovementRow } from "./MovementRow";
import { PointsSummary } from "./PointsSummary";
import { textRule, texts } from "./texts";

/**
 * Each choice is also a key of `texts`, which supplies the chip's label.
 */
const CIRCLES = ["all", "b", "c"] as const;

export default function ProfilePointsPage() {
  const t = useText(textRule);
  const [search, setSearch] = useSearchParams();
  const circle = search.get("circle") ?? "all";
  // An unknown value such as `?circle=x` leaves the list unfiltered, with no chip selected.
  const isFiltered = circle === "b" || circle === "c";
  const movements = useQuery({
    ...movementsQuery,
    // Works on the rows already read, at most the 200 newest, so changing chips needs no new query
    // key. The cached list stays whole. With circle "b" only rows of type "referral_b" remain.
    select: (rows) => (isFiltered ? rows.filter((row) => row.change_type === `referral_${circle}`) : rows),
  });

  return (
    <Page title={t(texts.title)} backFallback="/home/profile">
      <PointsSummary />
      <ChipRow>
        {CIRCLES.map((choice) => (
          <Chip
            key={choice}
            selected={choice === circle}
            onClick={() => setSearch(choice === "all" ? {} : { circle: choice }, { replace: true })}
          >
            {t(texts[choice])}
          </Chip>
        ))}
      </ChipRow>
      <Section title={t(texts.history)}>
        <ListGroup>
          <QueryView query={movements} empty={<EmptyPast icon={Sparkles} title={t(texts.none)} />}>
            {(rows) => (
              <GrowingList items={rows} step={12}>
                {(shown) => shown.map((movement) => <MovementRow key={movement.id} movement={movement} />)}
              </GrowingList>
            )}
          </QueryView>
        </ListGroup>
      </Section>
    </Page>
  );
}
