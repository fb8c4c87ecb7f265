import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { type CallRow, peerOf } from "../signalling/callRow";

const HISTORY_LENGTH = 20;

export interface PastCall {
  call: CallRow;
  peerNumber: string;
  /** A chat that has only the user and the peer in it. */
  chatId: string | undefined;
}

/** The direct chat's id, by the peer's user id. */
type DirectChatIndex = Map<string, string>;

/** The row rules narrow this to the chats that the user is in too. */
async function readDirectChats(peerIds: string[]): Promise<DirectChatIndex> {
  if (peerIds.length === 0) return new Map();
  const members = await unwrap(
    supabase
      .from("chat_members")
      .select("user_id, conversation_id, chat_conversations(member_count)")
      .in("user_id", peerIds),
  );
  const direct = members.filter((member) => member.chat_conversations?.member_count === 2);
  return new Map(direct.map((member) => [member.user_id, member.conversation_id]));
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
  const chats = await readDirectChats([
    ...new Set(calls.flatMap((call) => peerOf(call, userId).userId ?? [])),
  ]);
  return calls.map((call) => {
    const peer = peerOf(call, userId);
    return { call, peerNumber: peer.number, chatId: chats.get(peer.userId ?? "") };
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
