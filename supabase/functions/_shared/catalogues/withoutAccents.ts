/** "sofia" finds "Sofía", and the other way round. Two blanks are seen as one. */
export const withoutAccents = (name: string) =>
  name
    .normalize("NFKD")
    .replace(/[\u0300-\u036f]/g, "")
    .replace(/\s+/g, " ")
    .toLowerCase();
