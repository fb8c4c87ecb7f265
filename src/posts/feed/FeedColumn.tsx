import { Plus } from "lucide-react";
import type { ReactNode } from "react";

/** The column of cards in a tab. */
export function FeedColumn({ children }: { children: ReactNode }) {
  return (
    <div className="mx-auto flex w-full max-w-page flex-1 flex-col gap-3 px-3 pt-3 pb-clear-4">
      {children}
    </div>
  );
}

/** Says that the cards below are samples, in words around the plus of the bottom bar. */
export function SampleHint({ before, after }: { before: string; after: string }) {
  return (
    <p data-empty className="rounded-control bg-accent-soft px-3 py-2 text-center text-accent text-xs">
      {before}
      <Plus
        role="img"
        aria-label="+"
        className="inline size-4 rounded-full bg-accent p-0.5 align-text-bottom text-white"
      />
      {after}
    </p>
  );
}
