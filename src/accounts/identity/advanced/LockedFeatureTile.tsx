import { Lock, type LucideIcon } from "lucide-react";
import { Card } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";

export function LockedFeatureTile({ icon, title, desc }: { icon: LucideIcon; title: string; desc: string }) {
  return (
    <Card variant="inset" className="flex items-center gap-3">
      <IconTile icon={icon} tone="neutral" />
      <div className="min-w-0">
        <p className="flex items-center gap-1.5 font-medium text-muted">
          <Lock aria-hidden className="size-3.5 shrink-0" />
          {title}
        </p>
        <p className="truncate text-sm text-subtle">{desc}</p>
      </div>
    </Card>
  );
}
