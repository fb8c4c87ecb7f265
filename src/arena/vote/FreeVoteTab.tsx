/*
 * Shows how many of today's free votes are used and left, above the button that casts one. The
 * parent supplies the number left and casts the vote. With unlimited free voting a banner replaces
 * the counter, and the button ignores the number left.
 */
import type { Text } from "@/core/language/text";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { Progress } from "@/ui/content/Progress";
import { DEFAULT_FREE_VOTES, type Season } from "../season/season";
import { texts } from "./texts";

interface FreeVoteTabProps {
  lang: keyof Text;
  season: Season | null;
  left: number;
  busy: boolean;
  onVote(): void;
}

export function FreeVoteTab({ lang, season, left, busy, onVote }: FreeVoteTabProps) {
  const unlimited = season?.unlimited_free_voting;
  // Only a missing number falls back to the default; a season's 0 is kept.
  const perDay = season?.free_votes_per_day ?? DEFAULT_FREE_VOTES;
  // With 3 a day and 2 left, 1 is used. If 5 were left of 3, this would show 0 instead of -2.
  const used = Math.max(0, perDay - left);
  return (
    <>
      {unlimited ? (
        <Card variant="inset" className="text-center font-medium">
          🎉 {texts.unlimited[lang]}
        </Card>
      ) : (
        <Card variant="inset" className="flex flex-col gap-3">
          <p className="flex justify-between text-muted text-sm">
            {texts.usedToday[lang]}
            <span className="font-semibold text-fg tabular-nums">{`${used} / ${perDay}`}</span>
          </p>
          <Progress label={texts.usedToday[lang]} value={used} max={perDay} />
          <p className="text-center font-medium">
            {(left > 0 ? texts.remaining(left) : texts.noneLeft)[lang]}
          </p>
        </Card>
      )}
      <Button block size="lg" disabled={!unlimited && left <= 0} loading={busy} onClick={onVote}>
        {texts.voteFree[lang]}
      </Button>
    </>
  );
}
