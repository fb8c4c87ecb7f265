import { keepPreviousData, useQuery } from "@tanstack/react-query";
import type { ChatMessage } from "@/core/chat/messages";
import type { MemberProfile } from "@/core/chat/people";
import { readNames } from "@/core/identity/people";
import type { OpenChat } from "../openChat";

async function readLeavers(ids: string[]): Promise<MemberProfile[]> {
  const people = await readNames(ids);
  return [...people.values()].map((person) => ({
    ...person,
    display_name: person.display_name || person.zumi_number || "User",
  }));
}

/** The people whom the messages name, by id. Of those who have left a group, its members see whom they know otherwise. */
export function useWriters({ members, isGroup }: OpenChat, messages: ChatMessage[]) {
  const present = new Set(members.map(({ user_id }) => user_id));
  const named = messages.flatMap(({ sender_id, metadata }) => [
    sender_id,
    metadata?.added_user_id ?? sender_id,
  ]);
  const gone = [...new Set(named)].filter((id) => !present.has(id)).sort();
  const { data: leavers = [] } = useQuery({
    queryKey: ["chat-leavers", gone],
    queryFn: () => readLeavers(gone),
    enabled: isGroup && members.length > 0 && gone.length > 0,
    placeholderData: keepPreviousData,
  });
  return new Map([...leavers, ...members].map((person) => [person.user_id, person]));
}
