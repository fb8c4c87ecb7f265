import { ArrowDownLeft, ArrowUpRight } from "lucide-react";
import { IconTile } from "@/ui/content/IconTile";

/** Money in is green and money out is red, in every ledger. */
export function directionColor(direction: string | null): string {
  return direction === "in" ? "text-success" : "text-danger";
}

export function DirectionMark({ direction }: { direction: string | null }) {
  const incoming = direction === "in";
  return (
    <IconTile
      icon={incoming ? ArrowDownLeft : ArrowUpRight}
      tone={incoming ? "success" : "danger"}
      className="rounded-full"
    />
  );
}
