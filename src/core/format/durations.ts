import { serverNow } from "../async/serverClock";

export const DAY_MS = 86_400_000;

/** A day that has begun counts; negative once the time is a whole day past. */
export const daysUntil = (time: number, now = serverNow()) => Math.ceil((time - now) / DAY_MS);

const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, "0");

/** "2:05" */
export const formatMSs = (seconds: number) => `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;

/** "02:05". The minutes go on past 59: 3,725 seconds are "62:05". */
export const formatMmSs = (seconds: number) => `${twoDigits(seconds / 60)}:${twoDigits(seconds % 60)}`;

/** "01:02:05" */
export const formatHhMmSs = (seconds: number) => `${twoDigits(seconds / 3600)}:${formatMmSs(seconds % 3600)}`;
