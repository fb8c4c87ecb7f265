import { explainFailure } from "@/core/backend/explainFailure";
import { pickText, type Text } from "@/core/language/text";
import { confirm } from "@/ui/overlays/confirm";
import { toast } from "@/ui/overlays/lazyToast";
import { deleteMembership } from "../chat/api";
import type { AIThreads } from "../threads/aiThread";
import type { MessagesListItem } from "./listItems";
import { texts } from "./texts";
import { dropChatRow } from "./useChatRows";

const t = (text: Text) => pickText("zhOnly", text);

/** Asks first. An AI thread is deleted; of a chat, only the user's own membership. */
export async function deleteListedConversation(item: MessagesListItem, userId: string, threads: AIThreads) {
  const confirmed = await confirm({
    title: t(texts.deleteQuestion),
    description: t(texts.deleteWarning(item.title)),
    cancelLabel: t(texts.cancel),
    confirmLabel: t(texts.delete),
    danger: true,
  });
  if (!confirmed) return;

  const { id } = item.raw;
  const { error } = await (item.kind === "ai"
    ? threads.deleteThread(id)
    : deleteMembership({ conversation_id: id, user_id: userId }));
  if (error) {
    toast.error(t(texts.deleteFailed(explainFailure(error))));
    return;
  }
  if (item.kind === "chat") dropChatRow(userId, id);
  toast.success(t(texts.deleted));
}
