/** In characters as the database counts them: an emoji is one, though a string holds it as two. */
export const lengthOf = (text: string) => [...text].length;
