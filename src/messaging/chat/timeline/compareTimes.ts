const belowMillisecond = (time: string) => Number(`0.${/\.\d{3}(\d+)/.exec(time)?.[1] ?? 0}`);

/** Orders two time stamps down to the database's microseconds, which a `Date` would drop. */
export function compareTimes(a: string, b: string): number {
  return Date.parse(a) - Date.parse(b) || belowMillisecond(a) - belowMillisecond(b);
}
