import { useQuery } from "@tanstack/react-query";
import type { Row } from "@/core/backend/client";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import type { LiveRoomRecord } from "@/core/live/liveRoom";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { liveRoomQuery } from "./api";

/** Shows what has changed of the room, or that it is gone. */
export function storeRoom(roomId: string, change: Partial<LiveRoomRecord> | null) {
  const { queryKey } = liveRoomQuery(roomId);
  queryClient.setQueryData(queryKey, (room) => change && room && { ...room, ...change });
  // A read that is under way may be older than this.
  if (queryClient.isFetching({ queryKey })) void reloadQueries(queryKey);
}

/** Each tip brings the totals up to it. */
export function countTip(tip: Row<"livestream_tips">) {
  queryClient.setQueryData(
    liveRoomQuery(tip.room_id).queryKey,
    (room) =>
      room && {
        ...room,
        tip_total_quon: Math.max(room.tip_total_quon ?? 0, tip.room_total_quon),
        host_share_total_quon: Math.max(room.host_share_total_quon ?? 0, tip.room_share_quon),
      },
  );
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
