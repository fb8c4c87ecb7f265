/*
 * Draws an amount as formatted by `formatQuon`, with the unit in smaller type; `className` is
 * added to the base classes.
 */
import { clsx } from "clsx";
import { formatQuon } from "@/core/format/quon";

export function Price({ quon, className }: { quon: number; className?: string }) {
  return (
    <p className={clsx("wrap-anywhere font-bold text-accent tabular-nums", className)}>
      {formatQuon(quon, "price")}{" "}
      <span className="font-medium text-[max(0.75rem,0.5em)] tracking-normal">Quon</span>
    </p>
  );
}
