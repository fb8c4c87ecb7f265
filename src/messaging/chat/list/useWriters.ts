import { keepPreviousData, useQuery } from "@tanstack/react-query";
import type { ChatMessage } from "@/core/chat/messages";
import type { MemberProfile } from "@/core/chat/people";
import { readNames } from "@/core/identity/people";
import { readLeaverNames } from "../api";
import type { OpenChat } from "../openChat";

/** Somebody whom the messages of a chat name. */
export interface Writer extends MemberProfile {
  /** Has left the group, and is known from there alone: their name of that day is all there is. */
  isGone?: true;
}

async function readLeavers({ conv }: OpenChat, ids: string[]): Promise<Writer[]> {
  const [known, gone] = await Promise.all([readNames(ids), readLeaverNames(conv.id, ids).catch(() => [])]);
  const strangers = gone
    .filter(({ user_id }) => !known.has(user_id))
    .map((leaver) => ({ ...leaver, avatar_url: null, zumi_number: null, isGone: true as const }));
  return [...strangers, ...known.values()].map((person) => ({
    ...person,
    display_name: person.display_name || person.zumi_number || "User",
  }));
}

/** The people whom the messages name, by id. */
export function useWriters(chat: OpenChat, messages: ChatMessage[]): ReadonlyMap<string, Writer> {
  const { conv, members, isGroup } = chat;
  const present = new Set(members.map(({ user_id }) => user_id));
  const named = messages.flatMap(({ sender_id, metadata }) => [
    sender_id,
    metadata?.added_user_id ?? sender_id,
  ]);
  const gone = [...new Set(named)].filter((id) => !present.has(id)).sort();
  const { data: leavers = [] } = useQuery({
    queryKey: ["chat-leavers", conv.id, gone],
    queryFn: () => readLeavers(chat, gone),
    enabled: isGroup && members.length > 0 && gone.length > 0,
    placeholderData: keepPreviousData,
  });
  return new Map([...leavers, ...members].map((person) => [person.user_id, person]));
}
