import { clsx } from "clsx";
import { MessageCircle } from "lucide-react";
import type { OutsidePlatform } from "./platforms";

const sizes = { sm: "size-6 rounded-lg [&>svg]:size-3.5", md: "size-9 rounded-control [&>svg]:size-5" };

/** Text and background on a brand's own colour. Only Discord's is dark enough for white letters. */
export function brandColours({ name, color }: OutsidePlatform) {
  return { backgroundColor: color, color: name === "discord" ? "white" : "black" };
}

export function PlatformMark({
  platform,
  size = "md",
}: {
  platform: OutsidePlatform;
  size?: keyof typeof sizes;
}) {
  return (
    <span
      aria-hidden
      style={{ backgroundColor: platform.color }}
      className={clsx("flex shrink-0 items-center justify-center text-white", sizes[size])}
    >
      <MessageCircle className="fill-current" />
    </span>
  );
}
