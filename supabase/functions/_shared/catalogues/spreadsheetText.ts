/** Users write the texts of an export, and a spreadsheet would run one that begins like a formula. */
export const withoutFormula = (text: string) => (/^\s*[=+\-@]|^[\t\r]/.test(text) ? `'${text}` : text);
