/** The signs above and below a letter, in Arabic too, where most people leave them out as they type. */
export const ACCENTS = "[\\u0300-\\u036f\\u064b-\\u065f]";

/**
 * Letters that are not made of another and a sign, and what those who have no such key type for them. An iPhone writes
 * O’Hara, where others have O'Hara.
 */
export const OWN_LETTERS = "đłøı’";
export const PLAIN_LETTERS = "dloi'";

/** "sofia" finds "Sofía", and the other way round. Two blanks are seen as one. */
export const withoutAccents = (name: string) =>
  name
    .normalize("NFKD")
    .replace(new RegExp(ACCENTS, "g"), "")
    .replace(/\s+/g, " ")
    .toLowerCase()
    .replace(new RegExp(`[${OWN_LETTERS}]`, "g"), (letter) =>
      PLAIN_LETTERS.charAt(OWN_LETTERS.indexOf(letter)),
    );
