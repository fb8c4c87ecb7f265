/*
 * Lists a contestant's answers as numbered, collapsible questions. An answer keeps its line
 * breaks, and a question with no text shows a dash.
 */
import { Card } from "@/ui/content/Card";
import type { QaPair } from "./registrationQa";

/** The last two are a contestant's words to the world and to their fans. */
const OPEN_AT_FIRST = [7, 8];

export function Answers({ pairs }: { pairs: QaPair[] }) {
  // Numbers come from the position in pairs, starting at 1, so the pair at index 6 is shown as Q7
  // and starts open. They also serve as the React keys.
  const numbered = pairs.map((pair, index) => ({ ...pair, number: index + 1 }));
  return (
    <Card padding="none" className="divide-y">
      {numbered.map(({ number, q, a }) => (
        <details key={number} open={OPEN_AT_FIRST.includes(number)} className="group">
          <summary className="flex min-h-12 cursor-pointer items-center justify-between gap-3 px-4 py-2 font-medium text-sm -outline-offset-2 hover:bg-fill">
            <span className="wrap-anywhere">
              Q{number}. {q || "—"}
            </span>
            <span aria-hidden className="text-subtle after:content-['▸'] group-open:after:content-['▾']" />
          </summary>
          <p className="wrap-anywhere whitespace-pre-wrap px-4 pb-4 text-muted text-sm">{a}</p>
        </details>
      ))}
    </Card>
  );
}
