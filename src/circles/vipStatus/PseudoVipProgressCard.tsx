/*
 * Shows how far a pseudo VIP has come towards the current milestone of their evaluation. The start
 * date and the server's time give the day, the day picks the milestone, and the milestone's key
 * picks the goal to fetch. Progress and goal are then turned into bars, and the bars alone decide
 * between the success and the warning look.
 */
import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { serverNow } from "@/core/async/serverClock";
import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { Badge } from "@/ui/content/Badge";
import { Card, CardTitle } from "@/ui/content/Card";
import { Progress } from "@/ui/content/Progress";
import { QueryView } from "@/ui/frame/QueryView";
import { type Authorization, evaluationQuery } from "./api";
import { daysToMilestone, isOnTrack, milestoneForDay, progressBars, wholeDaysBetween } from "./evaluation";
import { levelName } from "./pseudoLevels";
import { textRule, texts } from "./texts";

export function PseudoVipProgressCard({ authorization }: { authorization: Authorization }) {
  const t = useText(textRule);
  const { authorized_user_id, authorized_pseudo_level: level, authorized_at } = authorization;
  // Counted with the server's clock because the server dated the start. An authorization 100.5
  // days old gives day 100, which falls under "month_6" and leaves 80 days.
  const day = wholeDaysBetween(authorized_at, serverNow());
  // Becomes 0 from day 270 on, and the countdown below is then left out.
  const daysLeft = daysToMilestone(day);
  const milestone = milestoneForDay(day);
  // The milestone key is part of the query key, so moving from day 89 to day 90 asks for the
  // "month_6" goal instead of reusing the cached "month_3" one.
  const evaluation = useQuery(evaluationQuery(authorized_user_id, level, milestone.key));

  return (
    <QueryView query={evaluation} frame={(state) => <Card>{state}</Card>}>
      {({ progress, goal }) => {
        // Empty when progress and goal cannot be compared. The card then shows a dash, and since
        // `isOnTrack` wants at least one bar, it also takes the warning look.
        const bars = progressBars(progress, goal);
        const onTrack = isOnTrack(bars);
        return (
          <Card
            className={clsx(
              "flex flex-col gap-4 text-sm",
              onTrack ? "border-success/40" : "border-warning/40",
            )}
          >
            <div className="flex flex-wrap items-center justify-between gap-2">
              <CardTitle>{t(texts.progress)}</CardTitle>
              <Badge variant="outline">{`${t(levelName(level))} · ${t(milestone.label)}`}</Badge>
            </div>
            {bars.length === 0 && "—"}
            {bars.map(({ label, count, target, unit }) => (
              <div key={label.en} className="flex flex-col gap-2">
                <p className="flex justify-between gap-3">
                  <span className="text-muted">{t(label)}</span>
                  <span className="font-semibold tabular-nums">
                    {count} / {target} {unit && t(unit)}
                  </span>
                </p>
                <Progress
                  label={t(label)}
                  value={count}
                  max={target}
                  tone={count >= target ? "success" : "warning"}
                />
              </div>
            ))}
            <p className="flex justify-between text-muted text-xs tabular-nums">
              <span>{t(texts.day(day))}</span>
              {daysLeft > 0 && <span>{t(texts.daysLeft(daysLeft))}</span>}
            </p>
            <Alert variant={onTrack ? "success" : "warning"}>
              {t(onTrack ? texts.onTrack : texts.behind)}
            </Alert>
          </Card>
        );
      }}
    </QueryView>
  );
}
