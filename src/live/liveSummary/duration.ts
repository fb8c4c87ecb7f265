import type { LiveRoomRecord } from "@/core/live/liveRoom";

export function secondsOnAir({ started_at, ended_at }: Pick<LiveRoomRecord, "started_at" | "ended_at">) {
  return Math.max(0, Math.floor((Date.parse(ended_at ?? started_at) - Date.parse(started_at)) / 1000));
}

export function formatLiveDuration(seconds: number): string {
  const minutes = Math.floor(seconds / 60);
  if (minutes === 0) return `${seconds}s`;
  if (minutes < 60) return `${minutes}m ${seconds % 60}s`;
  return `${Math.floor(minutes / 60)}h ${minutes % 60}m`;
}
