import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { ARENA_KEY } from "@/arena/season/api";
import { fetchFunction } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows } from "@/core/backend/rows";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";
import { readPerson } from "@/core/identity/people";
import type { LiveRoomRecord } from "@/core/live/liveRoom";

export const KEPT_COMMENTS = 100;

/** The totals are computed, so a change of the row does not bring them; tips do. */
const ROOM = "*, tip_total_quon, host_share_total_quon";

export const liveRoomQuery = (roomId: string) =>
  queryOptions({
    queryKey: ["live_room", roomId],
    queryFn: () =>
      z.guid().safeParse(roomId).success
        ? unwrap(supabase.from("live_rooms").select(ROOM).eq("id", roomId).maybeSingle())
        : null,
    // What an earlier visit knew would open the camera of a room that has ended since.
    gcTime: 0,
  });

export async function endLiveRoom(roomId: string) {
  const [room] = await changeRows(
    supabase.from("live_rooms").update({ status: "ended" }).eq("id", roomId).select(ROOM),
  );
  return room;
}

/** How a host appears. */
export const appearanceQuery = (userId: string) =>
  queryOptions({
    queryKey: ["live_appearance", userId],
    queryFn: () => readPerson(userId),
    staleTime: 60_000,
  });

const contestantSchema = z.object({
  id: z.string(),
  contest_id: z.string(),
  name: z.string(),
  photo_url: z.nullable(z.string()),
});

export type HostContestant = z.infer<typeof contestantSchema>;

const contestantReply = z.object({ data: z.object({ contestant: z.nullable(contestantSchema) }) });

/** Null for a host who takes no votes. It is read again with each vote, since the season may end during the show. */
export const hostContestantQuery = (host_user_id: string) =>
  queryOptions({
    queryKey: [ARENA_KEY, "host", host_user_id],
    async queryFn() {
      const response = await unwrap(fetchFunction("arena-contestant-by-host", { body: { host_user_id } }));
      return contestantReply.parse(await response.json()).data.contestant;
    },
  });

/** The newest first. */
export const commentsQuery = (roomId: string) =>
  queryOptions({
    queryKey: ["live_comments", roomId],
    queryFn: () =>
      unwrap(
        supabase
          .from("live_comments_with_user")
          .select("id, user_id, content, created_at, display_name, avatar_url")
          .eq("room_id", roomId)
          .order("created_at", { ascending: false })
          .limit(KEPT_COMMENTS),
      ),
  });

const liveComment = defineDeed("live-comment", (room: LiveRoomRecord, content: string) => ({
  // The next one may be written while the last is on its way.
  subject: `${room.id}:${content}`,
  act: (user_id: string, id) =>
    unwrap(
      supabase
        .from("live_comments")
        .insert({ content, id, room_id: room.id, user_id, original_language: room.host_language }),
    ),
}));

export const postComment = (room: LiveRoomRecord, userId: string, content: string) =>
  performDeed(liveComment(room, content), userId);

/** An upsert, because the backend may have swept the row away meanwhile. */
export const markPresent = (room_id: string, viewer_id: string) =>
  unwrap(supabase.from("live_room_viewers").upsert({ room_id, viewer_id }));

export const markAbsent = (room_id: string, viewer_id: string) =>
  unwrap(supabase.from("live_room_viewers").delete().match({ room_id, viewer_id }));
