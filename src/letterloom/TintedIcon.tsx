import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";

interface TintedIconProps {
  icon: LucideIcon;
  colour: string;
  className?: string;
}

export const tintOf = (colour: string) => `color-mix(in srgb, ${colour} 16%, transparent)`;

/** An `IconTile` in an exact colour, where the kit's tones are too few. */
export function TintedIcon({ icon: Icon, colour, className }: TintedIconProps) {
  return (
    <span
      aria-hidden
      className={clsx(
        "flex weak:size-10 shrink-0 items-center justify-center weak:rounded-control",
        className,
      )}
      style={{ color: colour, background: tintOf(colour) }}
    >
      <Icon className="size-5" />
    </span>
  );
}
