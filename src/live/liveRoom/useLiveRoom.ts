import { useQuery } from "@tanstack/react-query";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import type { LiveRoomRecord } from "@/core/live/liveRoom";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { liveRoomQuery } from "./api";

/** Shows a newer state of the room, or that it is gone. */
export function storeRoom(roomId: string, room: LiveRoomRecord | null) {
  const { queryKey } = liveRoomQuery(roomId);
  queryClient.setQueryData(queryKey, room);
  // A read that is under way may be older than this.
  if (queryClient.isFetching({ queryKey })) void reloadQueries(queryKey);
}

/** The room's row, which alone gives a page its status, viewer number, peak and tip totals. */
export function useLiveRoom(roomId: string) {
  const room = useQuery(liveRoomQuery(roomId));
  useRealtime(room.data?.status === "live" ? `live_room_${roomId}` : null, {
    feeds: [
      onRows({ table: "live_rooms", event: "*", filter: `id=eq.${roomId}` }, (change) => {
        if (change.eventType !== "DELETE") storeRoom(roomId, change.new);
        // Deletions may pass the filter whichever room's they are.
        else if (change.old.id === roomId) storeRoom(roomId, null);
      }),
    ],
    onSync: () => reloadQueries(liveRoomQuery(roomId).queryKey),
  });
  return room;
}
