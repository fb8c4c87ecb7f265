/*
 * Draws each line of text behind a check mark. The text is also the React key, so the lines must
 * differ, and an empty list takes no space because of `empty:hidden`.
 */
import { Check } from "lucide-react";

/** What a plan includes. */
export function FeatureList({ lines }: { lines: string[] }) {
  return (
    <ul className="flex flex-col gap-1.5 text-sm empty:hidden">
      {lines.map((line) => (
        <li key={line} className="flex gap-2">
          <Check aria-hidden className="mt-0.5 size-4 shrink-0 text-success" />
          {line}
        </li>
      ))}
    </ul>
  );
}
