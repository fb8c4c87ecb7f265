/*
 * Shows three referral counts as tiles and, below them, a bar for the progress towards the target.
 * The bar measures `firstCircle`, not `invited`.
 */
import { clsx } from "clsx";
import { useText } from "@/core/language/useText";
import { Card, CardTitle } from "@/ui/content/Card";
import { Progress } from "@/ui/content/Progress";
import { texts } from "./texts";

/**
 * `texts.goal` spells this number out in both languages, so the two must change together.
 */
const INVITE_PROGRESS_TARGET = 100;

export function ReferralFigures(figures: Record<"invited" | "firstCircle" | "points", number>) {
  const t = useText();
  // The cap keeps the bar within its `max`: 37 gives 37%, while 130 gives 100%, though the text
  // beside it still reads 130 / 100. The tiles round their figures too, so 12.6 points show as 13.
  const percent = Math.min(100, Math.round((figures.firstCircle / INVITE_PROGRESS_TARGET) * 100));

  return (
    <>
      <dl className="flex flex-wrap gap-3 *:min-w-min *:flex-1">
        {(["invited", "firstCircle", "points"] as const).map((figure) => (
          <Card key={figure} padding="sm" className="flex flex-col-reverse text-center">
            <dt className="text-muted text-xs">{t(texts[figure])}</dt>
            <dd className={clsx("text-title tabular-nums", figure === "points" && "text-success")}>
              {Math.round(figures[figure]).toLocaleString()}
            </dd>
          </Card>
        ))}
      </dl>
      <Card className="flex flex-col gap-2">
        <CardTitle>{t(texts.progress)}</CardTitle>
        <p className="flex justify-between text-sm tabular-nums">
          <span className="text-muted">
            {t(texts.invitedOf(figures.firstCircle, INVITE_PROGRESS_TARGET))}
          </span>
          <span className="font-semibold">{percent}%</span>
        </p>
        <Progress label={t(texts.progress)} value={percent} max={100} tone="success" />
        <p className="text-subtle text-xs">{t(texts.goal)}</p>
      </Card>
    </>
  );
}
