import { withoutAccents } from "../../../supabase/functions/_shared/catalogues/withoutAccents";

/** Tells whether one of some texts holds what was typed, with or without its accents. */
export function searchFor(typed: string) {
  const wanted = withoutAccents(typed.trim());
  return (...texts: string[]) => texts.some((text) => withoutAccents(text).includes(wanted));
}
