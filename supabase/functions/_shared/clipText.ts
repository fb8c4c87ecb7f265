/** The beginning of a text. A cut can split an emoji, and half of one is refused in JSON. */
export const clipText = (text: string, length: number) => text.slice(0, length).toWellFormed();
