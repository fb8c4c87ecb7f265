/*
 * Gathers the reference pictures of an image task from two sources: the address in the task's
 * draft, added by an effect, and pictures that the user sends in the chat, added as news of them
 * arrives. Both go through addReference, which answers false instead of throwing, so neither
 * source needs error handling of its own. The list itself comes from useAttachments.
 */
import { useEffect } from "react";
import { toast } from "sonner";
import { onChatNews, useChatNewsChannel } from "@/core/chat/chatNews";
import { readChatMessages } from "@/core/chat/messages";
import { useText } from "@/core/language/useText";
import { useRealtime } from "@/core/realtime/useRealtime";
import { webAddress } from "@/platform/text/webAddress";
import { attach } from "../attachments/api";
import { taskAttachmentRoles } from "../attachments/attachmentRules";
import { useAttachments } from "../attachments/useAttachments";
import { type ChatTask, draftOf, draftText } from "../tasks/chatTask";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { texts } from "./texts";

/** Answers whether it was added. */
async function addReference(taskId: string, address: string | null, metadata: Record<string, string>) {
  // A draft without a reference ends here, so the effect can call this with null.
  if (!address || !webAddress(address)) return false;
  return attach({
    task_id: taskId,
    file_url: address,
    file_type: "image",
    role: "reference",
    metadata,
  }).catch((error) => {
    console.warn("[studio/images] adding a reference failed:", error);
    return false;
  });
}

/** The task's files, joined by the picture that launched it and, while it `listens`, by those that the user sends. */
export function useReferences(task: ChatTask, listens: boolean) {
  const t = useText();
  const { updateTaskState } = useTaskMode();
  const prefilled = draftText(task, "reference_image_url");

  useEffect(() => {
    void addReference(task.id, prefilled, { source: "auto_detected_dispatch" });
  }, [task.id, prefilled]);

  // A failed read gives an empty list, so message is undefined and the check below ends the
  // function quietly.
  async function addIfPicture(message_id: string) {
    const [message] = await readChatMessages([message_id]).catch(() => []);
    // What the studio made, for this task or another, is no upload.
    if (message?.content_type !== "image" || message.metadata?.source) return;
    const origin = { source: "auto_chat_upload", message_id };
    // The address may stand in media_url or, when that is empty, in the content. The toast appears
    // only if the picture was really added.
    if (await addReference(task.id, message.media_url || message.content, origin))
      toast.success(t(texts.autoAdded));
  }

  const channel = useChatNewsChannel();
  useRealtime(listens ? channel : null, {
    private: true,
    feeds: [
      onChatNews((news) => {
        // The channel's news is narrowed to this chat and to the task's own user, so that a
        // picture from anyone else does not become a reference.
        const isOwn =
          news.kind === "message" && news.chat_id === task.chat_id && news.sender_id === task.user_id;
        if (isOwn) void addIfPicture(news.id);
      }),
    ],
  });

  return useAttachments(task, taskAttachmentRoles.image, async ({ file_url }) => {
    // Else the next opening would add it again.
    if (file_url === prefilled) {
      // Builds on the latest draft, not on the one from this render, so that fields changed
      // meanwhile are kept.
      await updateTaskState((latest) => ({ draft_data: { ...draftOf(latest), reference_image_url: null } }));
    }
  });
}
