/*
 * Centres an icon in a square whose colours and size are looked up separately. The size classes
 * also set the icon's own dimensions.
 */
import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";
import { softTone, type Tone } from "../tone";

const sizes = {
  sm: "size-8 weak:rounded-lg [&>svg]:size-4",
  md: "size-10 weak:rounded-control [&>svg]:size-5",
  lg: "size-16 weak:rounded-card [&>svg]:size-7",
};

interface IconTileProps {
  icon: LucideIcon;
  tone?: Tone | "brand";
  size?: keyof typeof sizes;
  className?: string;
}

/** A decorative icon on a tinted square. */
export function IconTile({ icon: Icon, tone = "accent", size = "md", className }: IconTileProps) {
  // "brand" is handled before the lookup, which leaves a `Tone` to index `softTone` with.
  const colours = tone === "brand" ? "bg-brand text-white shadow-glow" : softTone[tone];
  return (
    <span
      aria-hidden
      className={clsx("flex shrink-0 items-center justify-center", colours, sizes[size], className)}
    >
      <Icon />
    </span>
  );
}
