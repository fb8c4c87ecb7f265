/*
 * Deletes one entry of the messages list after a question, and tells the result in a toast. Chats
 * pass two more checks before the backend is asked: whether there is news that the row did not
 * show, and whether a red packet could be lost. What the device keeps of a chat goes last, once
 * the backend has agreed.
 */
import { explainFailure } from "@/core/backend/explainFailure";
import { pickText } from "@/core/language/text";
import { confirm } from "@/ui/overlays/confirm";
import { toast } from "@/ui/overlays/lazyToast";
import { mayLosePacket } from "../cards/money/mayLosePacket";
import { deleteMembership } from "../chat/api";
import { texts as chatTexts } from "../chat/texts";
import { deviceCopyOf } from "../chat/timeline/deviceCopy";
import { discardOutgoing } from "../send/outgoingMessages";
import type { AIThreads } from "../threads/aiThread";
import { readListedChats } from "./api";
import type { ChatListRow } from "./chatRows";
import type { MessagesListItem } from "./listItems";
import { texts } from "./texts";
import { dropChatRow } from "./useChatRows";

/** A direct chat that comes back does so without what was written before, also if that has never been seen. */
async function hasNews({ id, type, last_message_at }: ChatListRow): Promise<boolean> {
  if (type === "group") return false;
  // A failed read counts as no news, as does a chat that is not found, so neither stops the
  // deletion.
  const [present] = await readListedChats([id]).catch(() => []);
  // Unread alone is not enough, because the user could see that on the row. With 02:00 on the row
  // and 03:00 in the fresh read, something came in since.
  return present?.unread === true && present.last_message_at !== last_message_at;
}

/** Asks first. An AI thread is deleted; of a chat, only the user's own membership. */
export async function deleteListedConversation(item: MessagesListItem, userId: string, threads: AIThreads) {
  const warning = [texts.deleteWarning(item.title)];
  if (item.kind === "chat" && item.raw.type === "group") warning.push(texts.alsoLeaves);
  if (item.kind === "chat") warning.push(chatTexts.othersKeep);
  const question = {
    title: pickText(texts.deleteQuestion),
    description: warning.map((text) => pickText(text)).join(" "),
    cancelLabel: pickText(texts.cancel),
    confirmLabel: pickText(texts.delete),
    danger: true,
  };
  if (!(await confirm(question))) return;

  // The backend's own id; `item.id` has a prefix that only the list uses.
  const { id } = item.raw;
  const membership = { conversation_id: id, user_id: userId };
  // Looked up after the answer, since a message can arrive while the question stands open.
  if (item.kind === "chat" && (await hasNews(item.raw)))
    return void toast.message(pickText(texts.notDeleted));
  // Its row may show a later text.
  if (item.kind === "chat" && !(await mayLosePacket(membership, texts.delete))) return;
  // For a group, deleting the membership means leaving it. Both calls hand back their failure as
  // `error`.
  const { error } = await (item.kind === "ai" ? threads.deleteThread(id) : deleteMembership(membership));
  if (error) {
    toast.error(pickText(texts.deleteFailed(explainFailure(error))));
    return;
  }
  // Must come after the error check: a chat that could not be deleted keeps its row, its copy on
  // the device and its outgoing messages.
  if (item.kind === "chat") {
    dropChatRow(userId, id);
    deviceCopyOf(membership).forget();
    discardOutgoing(id, userId);
  }
  toast.success(pickText(texts.deleted));
}
