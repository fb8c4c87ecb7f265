/** Unlike `slice`, it never cuts an emoji in half, which could not be stored. */
export const firstCharacters = (text: string, count: number) => [...text].slice(0, count).join("");
