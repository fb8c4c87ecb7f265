import { randomUUID } from "node:crypto";
import { sql } from "../backend.ts";
import type { TestUser } from "../users.ts";

/** The row that a client inserts into `live_rooms`, under a title of its own. */
export function liveRoomRow(host: { id: string }) {
  const tag = randomUUID().slice(0, 8);
  return { host_user_id: host.id, title: `Show ${tag}`, agora_channel: `live_${host.id.slice(0, 8)}_${tag}` };
}

export async function openLiveRoom(host: TestUser) {
  const { data } = await host.client
    .from("live_rooms")
    .insert(liveRoomRow(host))
    .select()
    .single()
    .throwOnError();
  return data;
}

/** The roles of the media tokens that were signed for the room, oldest first. */
export async function rolesGivenIn(room: { agora_channel: string }) {
  const tokens = await sql<{ role: string }[]>`
    select request ->> 'role' as role from stand_ins.records
    where port = 'rtc' and request ->> 'room' = ${room.agora_channel} order by id`;
  return tokens.map(({ role }) => role);
}
