import { DATE_LOCALE, formatDate } from "@/core/format/dates";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { type Season, votingEnd } from "../season/season";
import { ContestCountdown } from "./ContestCountdown";
import type { Contest } from "./contestant";
import { texts } from "./texts";

interface ContestHeroProps {
  contest: Contest;
  arenaConfig: Season | null;
  isOver: boolean;
  onVoteNow(): void;
}

function StatusBadge({ status, isOver }: { status?: string; isOver: boolean }) {
  if (isOver) return <Badge variant="secondary">ENDED</Badge>;
  if (status === "upcoming") return <Badge variant="info">UPCOMING</Badge>;
  return <Badge variant="danger">🔴 LIVE</Badge>;
}

export function ContestHero({ contest, arenaConfig: season, isOver, onVoteNow }: ContestHeroProps) {
  const t = useText();
  const end = votingEnd(season, contest);
  return (
    <div className="dark relative isolate flex shrink-0 flex-col items-center justify-center gap-3 overflow-hidden rounded-card border bg-aurora bg-surface p-5 text-center text-fg">
      {season?.contest_banner_url && (
        <img
          src={season.contest_banner_url}
          alt=""
          className="absolute inset-0 -z-10 size-full object-cover brightness-40"
        />
      )}
      <StatusBadge status={season?.contest_status} isOver={isOver} />
      <div className="wrap-anywhere">
        <h2 className="text-headline">
          {season?.contest_name || t({ en: contest.title_en, zh: contest.title_cn })}
        </h2>
        {season?.contest_subtitle && <p className="text-muted">{season.contest_subtitle}</p>}
      </div>
      <p className="flex flex-wrap justify-center gap-x-3 text-muted text-sm">
        {season?.location && <span>📍 {season.location}</span>}
        <span>
          {t(texts.votingEnds)}
          {end ? formatDate(end, "mediumDate", DATE_LOCALE.en) : t(texts.undecided)}
        </span>
      </p>
      {season?.contest_status !== "ended" && <ContestCountdown endDate={end} />}
      {!isOver && (
        <Button variant="brand" size="lg" className="mt-1 w-full max-w-62" onClick={onVoteNow}>
          {t(texts.voteNow)}
        </Button>
      )}
    </div>
  );
}
