import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import type { ChatConversation } from "@/core/chat/conversations";
import type { MemberProfile } from "@/core/chat/people";
import { pickText } from "@/core/language/text";
import { confirm } from "@/ui/overlays/confirm";
import { discardOutgoing } from "../../send/outgoingMessages";
import { addMember, deleteMembership } from "../api";
import type { ChatStore } from "../timeline/chatStore";
import { memberRefusals, removalRefusals, texts } from "./texts";

const membersBut = (store: ChatStore, { user_id }: MemberProfile) =>
  store.members.get().filter((member) => member.user_id !== user_id);

/** Gives the chat in which the candidate is now: a direct chat stays as it is, and a group of all three begins. */
export async function inviteMember(
  store: ChatStore,
  candidate: MemberProfile,
): Promise<ChatConversation | null> {
  try {
    const joined = await addMember({ ...store.membership, user_id: candidate.user_id });
    if (joined.id === store.membership.conversation_id) {
      const conv = store.conv.get();
      store.conv.set(conv && { ...conv, member_count: joined.member_count });
      store.members.set([...membersBut(store, candidate), candidate]);
    }
    toast.success(pickText(texts.added(candidate.display_name)));
    return joined;
  } catch (error) {
    toast.error(pickText(texts.addFailed), { description: explainFailure(error, memberRefusals) });
    return null;
  }
}

export async function removeMember(store: ChatStore, member: MemberProfile): Promise<void> {
  const question = {
    title: pickText(texts.removeQuestion(member.display_name)),
    description: pickText(texts.removeIsFinal),
    confirmLabel: pickText(texts.remove),
    danger: true,
  };
  if (!(await confirm(question))) return;

  const { error } = await deleteMembership({ ...store.membership, user_id: member.user_id });
  if (error) return void toast.error(explainFailure(error, removalRefusals));

  // The news of it may have been faster than the reply.
  const members = membersBut(store, member);
  const conv = store.conv.get();
  store.conv.set(conv && { ...conv, member_count: members.length });
  store.members.set(members);
  toast.success(pickText(texts.removed(member.display_name)));
}

/** True when the user is out of the group. */
export async function leaveGroup(store: ChatStore): Promise<boolean> {
  const question = {
    title: pickText(texts.leaveQuestion),
    description: pickText(texts.leaveIsFinal),
    confirmLabel: pickText(texts.leave),
    danger: true,
  };
  if (!(await confirm(question))) return false;

  const { error } = await deleteMembership(store.membership);
  if (error) {
    toast.error(explainFailure(error));
    return false;
  }
  store.forget();
  discardOutgoing(store.membership.conversation_id, store.membership.user_id);
  return true;
}
