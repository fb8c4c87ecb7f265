/*
 * Shows the user's points as one large total above a grid of four smaller figures, all taken from
 * a single circle summary query. The total has its own markup because it spans the full width,
 * while the smaller ones are drawn from a table.
 */
import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { QueryView } from "@/ui/frame/QueryView";
import { circleSummaryQuery } from "../circles/api";
import { formatPoints } from "./formatPoints";
import { textRule, texts } from "./texts";

/**
 * `as const` keeps each field name a literal type, which lets `points[field]` be checked against
 * the summary. The order here is the order on screen, and the field doubles as the React key, so
 * it must be unique.
 */
const FIGURES = [
  { label: texts.active, field: "activated_points", colour: "text-success" },
  { label: texts.pending, field: "pending_points", colour: "text-warning" },
  { label: texts.bTotal, field: "b_points", colour: "text-success" },
  { label: texts.cTotal, field: "c_points", colour: "text-success" },
] as const;

export function PointsSummary() {
  const t = useText(textRule);
  const summary = useQuery(circleSummaryQuery);

  return (
    <Card variant="accent" className="tabular-nums">
      <QueryView query={summary}>
        {(points) => (
          <dl className="grid grid-cols-2 gap-2 md:grid-cols-4">
            <div className="col-span-full px-1 pb-2">
              <dt className="text-muted text-sm">{t(texts.total)}</dt>
              <dd className="text-display">{formatPoints(points.total_points)}</dd>
            </div>
            {FIGURES.map(({ label, field, colour }) => (
              <div key={field} className="rounded-control bg-fill px-3 py-2.5">
                <dt className="text-muted text-xs">{t(label)}</dt>
                <dd className={clsx("wrap-anywhere text-title", colour)}>{formatPoints(points[field])}</dd>
              </div>
            ))}
          </dl>
        )}
      </QueryView>
    </Card>
  );
}
