import { supabase } from "../backend/client";
import { unwrap } from "../backend/outcome";
import { goOnAir } from "../onAir/visit";
import { UNTITLED } from "./liveRoom";

export interface LiveRoomPlan {
  title: string;
  /** A code of `LIVE_BROADCAST_LANGUAGES`. */
  language: string;
}

/** Gives the room's id. The backend ends the host's earlier rooms. The press that creates it puts the host on air. */
export async function createLiveRoom(hostId: string, { title, language }: LiveRoomPlan) {
  const room = {
    host_user_id: hostId,
    title: title.trim() || UNTITLED,
    host_language: language,
    agora_channel: `live_${hostId.slice(0, 8)}_${Date.now().toString(36)}`,
  };
  const { id } = await unwrap(supabase.from("live_rooms").insert(room).select("id").single());
  goOnAir(id);
  return id;
}
