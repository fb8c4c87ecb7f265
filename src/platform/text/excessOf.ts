import { lengthOf } from "../../../supabase/functions/_shared/catalogues/lengthOf";

/** By how many characters the text is too long for where it goes. */
export const excessOf = (text: string, longest: number) => Math.max(0, lengthOf(text.trim()) - longest);
