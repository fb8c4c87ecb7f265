import { useState } from "react";

/** Unsaved edits, laid over a stored record. They outlast a reload, so saving one card costs no other its edits. */
export function useDraft<Stored extends object>(stored: Stored) {
  const [edits, setEdits] = useState<Partial<Stored>>({});
  const draft: Stored = { ...stored, ...edits };
  return {
    draft,
    edits,
    changed: JSON.stringify(draft) !== JSON.stringify(stored),
    edit: (change: Partial<Stored>) => setEdits((earlier) => ({ ...earlier, ...change })),
    discard: () => setEdits({}),
  };
}
