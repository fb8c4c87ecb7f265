import type { ChatConversation } from "@/core/chat/conversations";
import type { MemberProfile } from "@/core/chat/people";
import type { Text } from "@/core/language/text";
import { texts } from "./header/texts";

/** A loaded conversation as the signed-in user sees it. */
export function describeChat(conv: ChatConversation, members: MemberProfile[], me: string) {
  const isMyAI = conv.kind === "my_ai";
  const isGroup = conv.type === "group";
  const others = members.filter((member) => member.user_id !== me);
  const ownerNumber = members.find((member) => member.user_id === conv.created_by)?.zumi_number;
  return {
    conv,
    members,
    me,
    isMyAI,
    isGroup,
    directPeer: isGroup ? undefined : others[0],
    callableMembers: others.filter((member) => member.zumi_number),
    /** The assistant goes by its owner's number, with a star. */
    myAIZumi: isMyAI && ownerNumber ? `${ownerNumber}*` : "My AI",
  };
}

export type OpenChat = ReturnType<typeof describeChat>;

/** The name of the other person or of the group. */
export function chatTitle(
  { conv, isMyAI, isGroup, directPeer }: OpenChat,
  t: (text: Text) => string,
): string {
  if (isMyAI) return "My AI";
  return isGroup ? conv.title || t(texts.group) : directPeer?.display_name || t(texts.chat);
}

export const MY_AI_ID = "myai";

export function myAIProfile({ myAIZumi }: OpenChat): MemberProfile {
  return { user_id: MY_AI_ID, display_name: "My AI", avatar_url: null, zumi_number: myAIZumi };
}
