import { useRef, useState } from "react";
import { conflictsOf, type Edits, keepMine, pick, takeTheirs, withChange, withoutSaved } from "./draft";

export interface Draft<Stored, Form = Stored> {
  /** The record with the edits laid over it. */
  draft: Form;
  changed: boolean;
  /** The record, with each edited field as it was when the edit began. */
  read: Stored;
  edit(change: Partial<Form>): void;
  discard(): void;

  /** What a save sends: of `columns`, which is the whole draft as it is stored, only what was edited. */
  toSave(columns: Partial<Stored>): Edits<Stored>;
  /** For after a save, once the record was read again. What was typed meanwhile stays. */
  saved(): void;
  /** The same for one of several saves under way, which has stored these fields. */
  forget(stored: Partial<Stored & Form>): void;

  /** What now stands in the edited fields that someone else has changed. `ConflictNotice` lets the user choose. */
  conflicts: Partial<Form>;
  keepMine(): void;
  takeTheirs(): void;
}

/**
 * Unsaved edits, laid over a stored record. They outlast a reload, so saving one card costs no other its edits.
 * Where a form holds the fields in another shape, such as a number as it is typed, `form` gives them in that.
 */
export function useDraft<Stored extends object>(stored: Stored): Draft<Stored>;
export function useDraft<Stored extends object, Form extends object>(
  stored: Stored,
  form: Form,
): Draft<Stored, Form>;
export function useDraft(stored: object, form = stored): Draft<object> {
  const [edits, setEdits] = useState<Edits<object>>({ edited: {}, read: {} });
  const sent = useRef({ form: {}, columns: {} });
  const conflicts = conflictsOf(edits, { stored, form });
  return {
    draft: { ...form, ...edits.edited },
    changed: Object.keys(edits.edited).length > 0,
    read: { ...stored, ...edits.read },
    edit: (change) => setEdits((earlier) => withChange(earlier, { stored, form }, change)),
    discard: () => setEdits({ edited: {}, read: {} }),

    toSave(columns) {
      const edited = pick(columns, (field) => field in edits.edited);
      sent.current = { form: pick(edits.edited, (field) => field in edited), columns: edited };
      return { edited, read: edits.read };
    },
    saved: () => setEdits((now) => withoutSaved(now, sent.current)),
    forget: (stored) => setEdits((now) => withoutSaved(now, { form: stored, columns: stored })),

    conflicts,
    keepMine: () => setEdits((now) => keepMine(now, stored)),
    takeTheirs: () => setEdits((now) => takeTheirs(now, conflicts)),
  };
}
