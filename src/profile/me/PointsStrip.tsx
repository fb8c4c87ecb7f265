/*
 * Shows four point totals side by side or two by two, as links to the points page, with a dash
 * while the figures are missing.
 */
import { clsx } from "clsx";
import { Link } from "react-router";
import { formatPoints } from "@/circles/points/formatPoints";
import { useText } from "@/core/language/useText";
import { textRule, texts } from "./texts";
import type { Standing } from "./useStanding";

/**
 * `field` names the figure to read, and `query` is appended to the path as it stands, so
 * `b_points` leads to `/home/profile/points?circle=b`. The English label serves as the React key
 * and must be unique.
 */
const CELLS = [
  { label: texts.active, field: "activated_points", colour: "text-success", query: "" },
  { label: texts.pending, field: "pending_points", colour: "text-warning", query: "" },
  { label: texts.bTotal, field: "b_points", colour: "text-success", query: "?circle=b" },
  { label: texts.cTotal, field: "c_points", colour: "text-success", query: "?circle=c" },
] as const;

export function PointsStrip({ figures }: Pick<Standing, "figures">) {
  const t = useText(textRule);
  const cells = CELLS.map((cell) => ({ ...cell, figure: figures ? formatPoints(figures[cell.field]) : "—" }));
  // A quarter of a phone's width holds 1,950.00 at the usual text size.
  const fitsFourAbreast = cells.every(({ figure }) => figure.length <= 8);
  return (
    <div className="@container">
      <div
        className={clsx(
          "grid grid-cols-2 rounded-control bg-fill",
          fitsFourAbreast ? "@[18rem]:grid-cols-4" : "@md:grid-cols-4",
        )}
      >
        {cells.map(({ label, figure, colour, query }) => (
          <Link
            key={label.en}
            to={`/home/profile/points${query}`}
            className="flex min-w-0 flex-col rounded-control px-1 py-2.5 text-center transition-colors hover:bg-fill"
          >
            <span className={clsx("truncate font-semibold tabular-nums", colour)}>{figure}</span>
            <span className="truncate text-muted text-xs">{t(label)}</span>
          </Link>
        ))}
      </div>
    </div>
  );
}
