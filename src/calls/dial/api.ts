import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { type Person, readPeople } from "@/core/identity/people";
import { type CallRow, peerIdOf } from "../signalling/callRow";

const HISTORY_LENGTH = 20;

export interface PastCall {
  call: CallRow;
  isOutgoing: boolean;
  /**
   * The peer's number of today, since the dialled one may be a stranger's by now. Null if they have blocked the user, and
   * for a call that reached nobody.
   */
  peerNumber: string | null;
  /** Null for a number that nobody held. */
  peerId: string | null;
  peer: Person | undefined;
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
  const peerIds = [...new Set(calls.flatMap((call) => peerIdOf(call, userId) ?? []))];
  const [chats, people] = await Promise.all([readDirectChats(userId, peerIds), readPeople(peerIds)]);
  return calls.map((call) => {
    const peerId = peerIdOf(call, userId);
    const peer = people.get(peerId ?? "");
    return {
      call,
      isOutgoing: call.caller_id === userId,
      peerNumber: peer?.zumi_number ?? null,
      peerId,
      peer,
      chatId: chats.get(peerId ?? ""),
    };
  });
}

const CALL_HISTORY = "call-history";

export const callHistoryQuery = (userId: string | null) =>
  queryOptions({
    queryKey: [CALL_HISTORY, userId],
    queryFn: () => (userId ? readCallHistory(userId) : []),
  });

/** The page under a call's screen reads the history before the call's end has been stored. */
export const reloadCallHistory = () => reloadQueries([CALL_HISTORY]);
