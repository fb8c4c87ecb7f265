import { clsx } from "clsx";
import { Link } from "react-router";
import { formatPoints } from "@/circles/points/formatPoints";
import { useText } from "@/core/language/useText";
import { textRule, texts } from "./texts";
import type { Standing } from "./useStanding";

const CELLS = [
  { label: texts.active, field: "activated_points", colour: "text-success", query: "" },
  { label: texts.pending, field: "pending_points", colour: "text-warning", query: "" },
  { label: texts.bTotal, field: "b_points", colour: "text-success", query: "?circle=b" },
  { label: texts.cTotal, field: "c_points", colour: "text-success", query: "?circle=c" },
] as const;

export function PointsStrip({ figures }: Pick<Standing, "figures">) {
  const t = useText(textRule);
  return (
    <div className="grid grid-cols-4 rounded-control bg-fill">
      {CELLS.map(({ label, field, colour, query }) => (
        <Link
          key={field}
          to={`/home/profile/points${query}`}
          className="flex min-w-0 flex-col rounded-control px-1 py-2.5 text-center transition-colors hover:bg-fill"
        >
          <span className={clsx("truncate font-semibold tabular-nums", colour)}>
            {figures ? formatPoints(figures[field]) : "—"}
          </span>
          <span className="truncate text-muted text-xs">{t(label)}</span>
        </Link>
      ))}
    </div>
  );
}
