const IN_BRACKETS = /[([（【][^)\]）】]*[)\]）】]/g;

/** Speech recognition also writes down noises, as "(laughs)" or "...", which nobody has said. */
export const hasWords = (phrase: string) => /[\p{L}\p{N}]/u.test(phrase.replace(IN_BRACKETS, ""));
