/*
 * Draws one selectable option, as a tile or a row, and the scrolling grid that holds the tiles.
 */
import { clsx } from "clsx";
import { Check } from "lucide-react";
import type { ReactNode } from "react";
import { Badge } from "@/ui/content/Badge";
import { CardButton } from "@/ui/content/Card";

interface OptionCardProps {
  name: string;
  picture?: ReactNode;
  /** With a price the option is locked. */
  price?: string | null;
  selected: boolean;
  /** A line of a list, in place of a tile of a grid. */
  row?: boolean;
  onSelect: () => void;
}

/**
 * The price alone decides the locking: "$1" would disable the button and appear in a warning
 * badge, while null or no price leaves it clickable and marked FREE. The selected border and
 * background are styled from `aria-pressed`, so dropping that attribute would lose the look as
 * well as the announced state.
 */
export function OptionCard({ name, picture, price, selected, row, onSelect }: OptionCardProps) {
  return (
    <CardButton
      padding="sm"
      aria-pressed={selected}
      disabled={Boolean(price)}
      onClick={onSelect}
      className={clsx(
        "relative flex items-center gap-2 aria-pressed:border-success! aria-pressed:bg-success-soft!",
        row ? "min-h-13 px-4" : "flex-col px-1.5",
      )}
    >
      {picture}
      <span className={clsx("max-w-full truncate font-medium", row ? "flex-1" : "text-sm")}>{name}</span>
      {selected && (
        <Check aria-hidden className={clsx("size-4 text-success", !row && "absolute top-2 right-2")} />
      )}
      <Badge variant={price ? "warning" : "success"} className={clsx(selected && "bg-transparent!")}>
        {price ?? "FREE"}
      </Badge>
    </CardButton>
  );
}

/**
 * Three columns, scrolling inside once they exceed 45% of the viewport height.
 */
export function OptionGrid({ children }: { children: ReactNode }) {
  return <div className="-m-1 grid max-h-[45dvh] grid-cols-3 gap-2.5 overflow-y-auto p-1">{children}</div>;
}
