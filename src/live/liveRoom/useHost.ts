import { useQuery } from "@tanstack/react-query";
import type { LiveRoomRecord } from "@/core/live/liveRoom";
import { appearanceQuery } from "./api";

/** Only decorates, so a failed read leaves the plain name. */
export function useHost(room: LiveRoomRecord) {
  const { data: profile } = useQuery(appearanceQuery(room.host_user_id));
  return { name: profile?.display_name || "主播", avatarUrl: profile?.avatar_url };
}
