import { clsx } from "clsx";
import { Minus, TrendingDown, TrendingUp } from "lucide-react";
import { useText } from "@/core/language/useText";
import { Avatar } from "@/ui/content/Avatar";
import { Card } from "@/ui/content/Card";
import { Section } from "@/ui/frame/Section";
import { formatVoteCount } from "../season/figures";
import { type Contestant, cardFlag, medalColours } from "./contestant";
import { texts } from "./texts";

function TrendMark({ rank }: { rank: number }) {
  if (rank < 3) return <TrendingUp aria-hidden className="size-4 text-accent" />;
  if (rank === 3) return <Minus aria-hidden className="size-4 text-muted" />;
  return <TrendingDown aria-hidden className="size-4 text-warning" />;
}

export function LiveRankings({
  contestants,
  selectedId,
}: {
  contestants: Contestant[];
  selectedId?: string;
}) {
  const t = useText();
  const ranked = contestants.toSorted((a, b) => a.rank - b.rank);
  return (
    <Section title={t(texts.rankings)}>
      <Card padding="none">
        <ol className="divide-y">
          {ranked.map(({ id, rank, name, photo_url, country_code, total_votes }) => (
            <li
              key={id}
              className={clsx("flex items-center gap-3 px-4 py-2.5", id === selectedId && "bg-accent-soft")}
            >
              <span
                className={clsx(
                  "grid size-7 shrink-0 place-items-center rounded-full font-bold text-xs tabular-nums",
                  medalColours(rank) ?? "bg-fill text-muted",
                )}
              >
                {rank}
              </span>
              <Avatar src={photo_url} name={name} />
              <div className="min-w-0 flex-1">
                <p className="truncate font-medium">{name}</p>
                <p className="text-muted text-xs">
                  {cardFlag(country_code)} {country_code}
                </p>
              </div>
              <span className="font-semibold tabular-nums">{formatVoteCount(total_votes)}</span>
              <TrendMark rank={rank} />
            </li>
          ))}
        </ol>
      </Card>
    </Section>
  );
}
