/** What was edited of a stored record, and what the record held in those fields when each edit began. */
export interface Edits<Stored, Form = Stored> {
  edited: Partial<Form>;
  read: Partial<Stored>;
}

/** A record, and the same fields as a form shows them. */
interface Shown<Stored, Form> {
  stored: Stored;
  form: Form;
}

const same = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);

export function pick<T extends object>(from: T, isWanted: (field: keyof T & string) => boolean): Partial<T> {
  const picked: Partial<T> = {};
  for (const field in from) if (isWanted(field)) picked[field] = from[field];
  return picked;
}

/** Adds a change. A field that shows the stored value again is no longer edited. */
export function withChange<Stored extends object, Form extends object>(
  { edited, read }: Edits<Stored, Form>,
  { stored, form }: Shown<Stored, Form>,
  change: Partial<Form>,
): Edits<Stored, Form> {
  const all: Partial<Form> = { ...edited, ...change };
  const remaining = pick(all, (field) => !same(all[field], form[field]));
  return { edited: remaining, read: pick({ ...stored, ...read }, (field) => field in remaining) };
}

/** What now stands in the edited fields that someone else has changed since, unless it is what was typed. */
export function conflictsOf<Stored extends object, Form extends object>(
  { edited, read }: Edits<Stored, Form>,
  { stored, form }: Shown<Stored, Form>,
): Partial<Form> {
  const moved = pick(stored, (field) => !same(stored[field], read[field]));
  return pick(form, (field) => field in edited && field in moved && !same(form[field], edited[field]));
}

/** The typed values are to replace the present ones, which the user has now seen. */
export const keepMine = <Stored extends object, Form extends object>(
  { edited }: Edits<Stored, Form>,
  stored: Stored,
): Edits<Stored, Form> => ({ edited, read: pick(stored, (field) => field in edited) });

/** The present values replace the typed ones. */
export const takeTheirs = <Stored extends object, Form extends object>(
  { edited, read }: Edits<Stored, Form>,
  conflicts: Partial<Form>,
): Edits<Stored, Form> => ({
  edited: pick(edited, (field) => !(field in conflicts)),
  read: pick(read, (field) => !(field in conflicts)),
});

/** After a save, only what was typed during it is still an edit, begun from what was saved. */
export function withoutSaved<Stored extends object, Form extends object>(
  { edited, read }: Edits<Stored, Form>,
  saved: { form: Partial<Form>; columns: Partial<Stored> },
): Edits<Stored, Form> {
  const remaining = pick(edited, (field) => !(field in saved.form && same(edited[field], saved.form[field])));
  return { edited: remaining, read: pick({ ...read, ...saved.columns }, (field) => field in remaining) };
}
