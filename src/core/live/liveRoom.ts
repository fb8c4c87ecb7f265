import type { Row } from "../backend/client";

export type LiveRoomRecord = Row<"live_rooms">;

/** The title of a broadcast whose host gave it none. */
export const UNTITLED = "直播中…";

/** The languages that a host may say they speak. */
export const LIVE_BROADCAST_LANGUAGES = [
  { code: "zh", label: "中文" },
  { code: "en", label: "English" },
  { code: "ja", label: "日本語" },
  { code: "ko", label: "한국어" },
  { code: "es", label: "Español" },
  { code: "fr", label: "Français" },
] as const;

export const LIVE_LIST_PATH = "/home/live";
export const liveRoomPath = (roomId: string) => `${LIVE_LIST_PATH}/${roomId}`;
