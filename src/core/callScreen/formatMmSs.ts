const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, "0");

/** A call's length. The minutes go on past 59: 3,725 seconds are "62:05". */
export function formatMmSs(seconds: number): string {
  return `${twoDigits(seconds / 60)}:${twoDigits(seconds % 60)}`;
}
