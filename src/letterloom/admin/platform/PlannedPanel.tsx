/*
 * Draws the body of a tab that is only planned: a heading card with a "coming soon" badge, the
 * names of its future metrics if it has some, and a closing placeholder card.
 */
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { Card, CardDescription, CardTitle } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import type { PlannedTab } from "./plannedTabs";
import { textRule, texts } from "./texts";

/**
 * Takes a whole `PlannedTab`, which the admin page spreads into the props. `metrics` is optional,
 * and without it the grid is left out. Each metric is just a label over a dash, keyed by its
 * English wording.
 */
export function PlannedPanel({ icon, title, description, metrics }: PlannedTab) {
  const t = useText(textRule);
  return (
    <>
      <Card className="flex flex-col gap-3">
        <div className="flex items-center gap-3">
          <IconTile icon={icon} />
          <CardTitle className="flex-1">{t(title)}</CardTitle>
          <Badge variant="warning">{t(texts.comingSoon)}</Badge>
        </div>
        <CardDescription>{t(description)}</CardDescription>
      </Card>
      {metrics && (
        <div className="grid grid-cols-2 gap-3">
          {metrics.map((metric) => (
            <Card key={metric.en}>
              <p className="text-muted text-sm">{t(metric)}</p>
              <p className="text-headline">—</p>
            </Card>
          ))}
        </div>
      )}
      <Card className="border-dashed text-center text-muted text-sm">{t(texts.placeholder)}</Card>
    </>
  );
}
