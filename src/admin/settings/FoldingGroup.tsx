import { ChevronRight } from "lucide-react";
import type { ReactNode } from "react";
import { Card } from "@/ui/content/Card";

interface FoldingGroupProps {
  title: string;
  count: number;
  aside?: string;
  startsOpen: boolean;
  children: ReactNode;
}

/** Rows on a card, under a heading that folds them away. */
export function FoldingGroup({ title, count, aside, startsOpen, children }: FoldingGroupProps) {
  return (
    <Card padding="none" className="shrink-0">
      <details open={startsOpen} className="group">
        <summary className="flex min-h-12 cursor-pointer list-none items-center gap-2 px-4 font-semibold -outline-offset-2 hover:bg-fill">
          <ChevronRight
            aria-hidden
            className="size-4 text-subtle transition-transform group-open:rotate-90"
          />
          {title} <span className="font-normal text-muted">({count})</span>
          <span className="ml-auto font-mono font-normal text-subtle text-xs">{aside}</span>
        </summary>
        <div className="divide-y border-t">{children}</div>
      </details>
    </Card>
  );
}
