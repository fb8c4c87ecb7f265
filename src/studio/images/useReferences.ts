import { useEffect } from "react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { onRows } from "@/core/realtime/feeds";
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

  useRealtime(listens ? `task-att-watch-${task.id}` : null, {
    feeds: [
      onRows(
        { table: "chat_messages", event: "INSERT", filter: `conversation_id=eq.${task.chat_id}` },
        async (change) => {
          const { id, sender_id, content_type, media_url, content } = change.new;
          // The task's own result is posted under its project's id.
          if (
            sender_id !== task.user_id ||
            content_type !== "image" ||
            id === draftText(task, "image_project_id")
          )
            return;
          const added = await addReference(task.id, media_url || content, {
            source: "auto_chat_upload",
            message_id: id,
          });
          if (added) toast.success(t(texts.autoAdded));
        },
      ),
    ],
  });

  return useAttachments(task, taskAttachmentRoles.image, async ({ file_url }) => {
    // Else the next opening would add it again.
    if (file_url === prefilled) {
      await updateTaskState((latest) => ({ draft_data: { ...draftOf(latest), reference_image_url: null } }));
    }
  });
}
