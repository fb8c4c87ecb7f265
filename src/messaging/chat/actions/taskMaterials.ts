import { toast } from "sonner";
import { serverTime } from "@/core/async/serverClock";
import { explainFailure } from "@/core/backend/explainFailure";
import { type ChatMessage, type NewChatMessage, postChatMessage } from "@/core/chat/messages";
import { pickText, type Text } from "@/core/language/text";
import { svgAsPng, uprightPicture } from "@/platform/drawablePicture";
import { attach } from "@/studio/attachments/api";
import { classifyAttachmentKind, defaultAttachmentRole } from "@/studio/tasks/attachments";
import { type ChatTask, draftOf } from "@/studio/tasks/chatTask";
import type { TaskOperations } from "@/studio/tasks/taskMode";
import { isImageMaterial } from "../../../../supabase/functions/_shared/catalogues/videoVendors";
import { uploadFile } from "../../send/uploadFile";
import { updateMessage } from "../api";
import type { OpenChat } from "../openChat";
import type { Timeline } from "../timeline/timeline";
import { texts } from "./texts";

interface UploadTarget {
  chat: { conv: Pick<OpenChat["conv"], "id">; me: string };
  timeline: Pick<Timeline, "insert">;
}

export async function postToChat(
  { chat, timeline }: UploadTarget,
  message: Pick<NewChatMessage, "content_type" | "content">,
): Promise<ChatMessage | null> {
  const { data, error } = await postChatMessage({
    ...message,
    conversation_id: chat.conv.id,
    sender_id: chat.me,
  });
  if (error) toast.error(explainFailure(error));
  else timeline.insert(data);
  return data;
}

/**
 * Image and deck tasks read their attachments, and not the draft's materials. Answers whether the task has any use for the
 * file: a clip can start from a picture alone, and a film is made from its story.
 */
async function attachMaterial({ id, task_type }: ChatTask, file: File, kind: string, file_url: string) {
  if (task_type === "video") return isImageMaterial({ type: kind, url: file_url });
  const file_type = classifyAttachmentKind(kind, file.type);
  const role = (task_type === "image" || task_type === "ppt") && defaultAttachmentRole(task_type, file_type);
  if (!role) return false;
  const metadata = { source: "user_upload", filename: file.name, size: file.size };
  await attach({ task_id: id, file_url, file_type, role, metadata });
  return true;
}

/**
 * Adds a file to the current task's materials, and reports on that in a status line of the chat. Answers whether it has
 * arrived.
 */
export async function uploadTaskMaterial(
  target: UploadTarget,
  tasks: TaskOperations,
  file: File,
  kind: "image" | "video" | "file",
): Promise<boolean> {
  const task = tasks.getCurrentTask();
  if (!task) return false;
  const line = await postToChat(target, {
    content_type: "system",
    content: pickText(texts.uploading(file.name)),
  });
  if (!line) return false;
  const report = (text: Text) => updateMessage(line, { content: pickText(text) });
  const fail = (reason: string) => {
    void report(texts.uploadFailed(file.name, reason));
    return false;
  };

  // Not every service that works from a picture reads an SVG, or heeds how a photo is to be turned.
  const sent = await uprightPicture(await svgAsPng(file));
  const { data: url, error } = await uploadFile(`${target.chat.me}/${task.id}`, sent, kind === "image");
  if (error) {
    toast.error(explainFailure(error));
    return fail(explainFailure(error));
  }

  const material = { type: kind, url, filename: file.name, uploaded_at: serverTime() };
  // The user may have left the task, or switched to another, while the file was on its way.
  const added =
    tasks.getCurrentTask()?.id === task.id &&
    (await tasks.updateTaskState((latest) => {
      const draft = draftOf(latest);
      const materials = Array.isArray(draft.user_materials) ? draft.user_materials : [];
      // A clip starts from the first picture, which is the latest: whoever has sent a wrong one sends another.
      return { draft_data: { ...draft, user_materials: [material, ...materials] } };
    }));
  if (!added) return fail(pickText(texts.taskNotUpdated));

  try {
    if (!(await attachMaterial(task, file, kind, url))) {
      void report(texts.notUsed(file.name));
      return true;
    }
  } catch (failure) {
    return fail(explainFailure(failure));
  }

  await report(texts.uploaded(file.name));
  toast.success(pickText(texts.materialUploaded));
  return true;
}
