import { serverNow } from "@/core/async/serverClock";

/** An article begins with its own headline, which stands above it. */
export function textBelow(title: string | null, text: string | null | undefined) {
  const rest = title && text?.startsWith(title) ? text.slice(title.length) : null;
  // A long first line goes on behind what the headline holds of it.
  return rest !== null && /^\s*(\n|$)/.test(rest) ? rest.trim() : text;
}

/** "w" stands for 万, ten thousand. */
export function formatCount(count: number): string {
  if (count >= 10_000) return `${(count / 10_000).toFixed(1)}w`;
  return count >= 1000 ? `${(count / 1000).toFixed(1)}k` : String(count);
}

const UNITS = [
  { seconds: 86_400, en: "d", zh: "天前" },
  { seconds: 3600, en: "h", zh: "小时前" },
  { seconds: 60, en: "m", zh: "分钟前" },
];

/** In the largest unit that fits; null under a minute. */
function elapsed(time: string, side: "en" | "zh"): string | null {
  const seconds = (serverNow() - Date.parse(time)) / 1000;
  const unit = UNITS.find((candidate) => seconds >= candidate.seconds);
  return unit ? Math.floor(seconds / unit.seconds) + unit[side] : null;
}

export const formatAgoShort = (time: string) => elapsed(time, "en") ?? "now";

export const formatAgoZh = (time: string) => elapsed(time, "zh") ?? "刚刚";

export const formatAgo = (time: string, isChinese: boolean) =>
  isChinese ? formatAgoZh(time) : (elapsed(time, "en") ?? "just now");

export function formatShortDate(time: string): string {
  const date = new Date(time);
  return `${date.getMonth() + 1}/${date.getDate()}`;
}
