import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { deleteRow } from "@/core/editing/deleteRow";
import { readNames } from "@/core/identity/people";

const LISTED_ROOMS = 50;

async function readRoomsOnAir() {
  const rooms = await unwrap(
    supabase
      .from("live_rooms")
      .select("id, host_user_id, title, host_language, viewer_count, is_host_away")
      .eq("status", "live")
      // Whoever is on air is found, however many have left their room and never ended it.
      .order("is_host_away")
      .order("started_at", { ascending: false })
      .limit(LISTED_ROOMS),
  );
  if (rooms.length === 0) return [];

  const hosts = await readNames(rooms.map((room) => room.host_user_id));
  return rooms.map((room) => {
    const host = hosts.get(room.host_user_id);
    return { ...room, display_name: host?.display_name || "用户", avatar_url: host?.avatar_url };
  });
}

export const roomsOnAirQuery = queryOptions({
  queryKey: ["live_rooms"],
  queryFn: readRoomsOnAir,
  // For the viewer numbers.
  refetchInterval: 30_000,
});

export const deleteLiveRoom = (roomId: string) => unwrap(deleteRow("live_rooms", { id: roomId }));
