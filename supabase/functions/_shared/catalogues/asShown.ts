/**
 * A text as people see it, to compare what they typed with what they read: a page draws two blanks, or a hard one, as
 * one, and some characters not at all. In SQL it is `private.as_shown`.
 */
export const asShown = (text: string) =>
  text
    .normalize("NFKC")
    .replace(/[\u00AD\u061C\u180E\u200B-\u200F\u202A-\u202E\u2060-\u206F\uFEFF]/g, "")
    .replace(/\s+/g, " ")
    .trim();
