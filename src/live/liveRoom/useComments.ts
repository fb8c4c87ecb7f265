/*
 * Joins two sources of a room's comments: what the query last read, and the rows that arrive by
 * realtime, which add collects in local state. Each render merges them by id and sorts them by
 * time. A sync reads the query again and leaves the arrived ones alone.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import type { Row } from "@/core/backend/client";
import { reloadQueries } from "@/core/backend/queryClient";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { commentsQuery, KEPT_COMMENTS } from "./api";

/** Every column of a view may be null. */
export type LiveComment = Record<
  "id" | "user_id" | "content" | "created_at" | "display_name" | "avatar_url",
  string | null
>;

const timeOf = (comment: LiveComment) => Date.parse(comment.created_at ?? "");

/** The newest comments, oldest first. Those that arrive are kept apart, so that a slower read cannot drop one. */
export function useComments(roomId: string) {
  const query = commentsQuery(roomId);
  const { data: loaded = [], isError, refetch } = useQuery(query);
  const [arrived, setArrived] = useState<LiveComment[]>([]);

  function add(row: Row<"live_comments">) {
    // The table names the author's columns differently from the view that commentsQuery reads, so
    // they are copied to the view's names.
    const comment = { ...row, display_name: row.author_name, avatar_url: row.author_avatar_url };
    setArrived((earlier) => [...earlier, comment].slice(-KEPT_COMMENTS));
  }

  useRealtime(`live_comments_${roomId}`, {
    feeds: [
      onRows({ table: "live_comments", event: "INSERT", filter: `room_id=eq.${roomId}` }, (change) =>
        add(change.new),
      ),
    ],
    onSync: () => reloadQueries(query.queryKey),
  });

  // A Map keeps the last entry for an id, so the arrived copy wins. Loaded [c, b] and arrived [c,
  // d] give b, c, d.
  const byId = new Map([...loaded.toReversed(), ...arrived].map((comment) => [comment.id, comment]));
  const comments = [...byId.values()].sort((one, other) => timeOf(one) - timeOf(other));
  return { comments, isError, refetch };
}
