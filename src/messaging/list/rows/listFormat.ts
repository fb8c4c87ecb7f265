const twoDigits = (number: number) => String(number).padStart(2, "0");

/** The local calendar date, as 2026/04/03. */
export function formatListDate(time: string): string {
  const date = new Date(time);
  return `${date.getFullYear()}/${twoDigits(date.getMonth() + 1)}/${twoDigits(date.getDate())}`;
}

const IDEOGRAPH_OR_HANGUL = /[\u4E00-\u9FFF\u3400-\u4DBF\uAC00-\uD7AF]/;

/** The letter of an avatar without a picture. */
export function nameInitial(title: string): string {
  const [first = ""] = title.trim();
  return IDEOGRAPH_OR_HANGUL.test(title) ? first : first.toUpperCase();
}
