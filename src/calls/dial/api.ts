import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { type CallRow, peerOf } from "../signalling/callRow";

const HISTORY_LENGTH = 20;

export interface PastCall {
  call: CallRow;
  peerNumber: string;
  /** Null for a number that nobody held. */
  peerId: string | null;
  /** The user's direct chat with the peer. */
  chatId: string | undefined;
}

/** The direct chat's id, by the peer's user id. */
type DirectChatIndex = Map<string, string>;

/** By the pair, since a group may have shrunk to two. */
async function readDirectChats(userId: string, peerIds: string[]): Promise<DirectChatIndex> {
  if (peerIds.length === 0) return new Map();
  const isTheirs = peerIds.map((peerId) => `direct_pair.eq."{${[userId, peerId].sort()}}"`);
  const chats = await unwrap(
    supabase.from("chat_conversations").select("id, direct_pair").or(isTheirs.join()),
  );
  return new Map(chats.flatMap(({ id, direct_pair }) => (direct_pair ?? []).map((person) => [person, id])));
}

async function readCallHistory(userId: string): Promise<PastCall[]> {
  const calls = await unwrap(
    supabase
      .from("active_calls")
      .select()
      .or(`caller_id.eq.${userId},callee_id.eq.${userId}`)
      .order("created_at", { ascending: false })
      .limit(HISTORY_LENGTH),
  );
  const chats = await readDirectChats(userId, [
    ...new Set(calls.flatMap((call) => peerOf(call, userId).userId ?? [])),
  ]);
  return calls.map((call) => {
    const peer = peerOf(call, userId);
    return { call, peerNumber: peer.number, peerId: peer.userId, chatId: chats.get(peer.userId ?? "") };
  });
}

const CALL_HISTORY = "call-history";

export const callHistoryQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: [CALL_HISTORY, userId],
    queryFn: () => (userId ? readCallHistory(userId) : []),
  });

/** The page under a call's screen reads the history before the call's end has been stored. */
export const reloadCallHistory = () => reloadQueries([CALL_HISTORY]);
