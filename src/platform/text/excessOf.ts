/** By how many characters the text is too long for where it goes. An emoji is one, as the backend counts. */
export const excessOf = (text: string, longest: number) => Math.max(0, [...text.trim()].length - longest);
