import { Eye } from "lucide-react";
import { Badge } from "@/ui/content/Badge";

export function LiveBadge() {
  return (
    <Badge variant="destructive">
      <span className="size-1.5 animate-pulse rounded-full bg-white" />
      LIVE
    </Badge>
  );
}

/** Legible on any picture. */
export const OVER_PICTURE = "bg-canvas/75 text-fg";

export function ViewerBadge({ count }: { count: number }) {
  return (
    <Badge icon={Eye} title="在线人数" className={OVER_PICTURE}>
      {count.toLocaleString()}
    </Badge>
  );
}
