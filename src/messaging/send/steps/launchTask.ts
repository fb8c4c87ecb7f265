/*
 * Starts a task from a text when none is active and the wording names a type. Recent uploads are
 * looked at before the task is entered, so that one which the type cannot use leads to a question
 * instead of a start. False passes the text on; true ends the send, even when no task came of it.
 */
import type { InlineAction } from "@/core/chat/messages";
import { normalizeFullWidth } from "@/core/language/fullWidth";
import { attachReferenceImages } from "@/studio/tasks/api";
import { classifyAttachmentKind, defaultAttachmentRole } from "@/studio/tasks/attachments";
import type { TaskType } from "@/studio/tasks/chatTask";
import { readRecentUploads } from "../api";
import { ATTACHMENT_WORDS_PATTERN, detectTaskType } from "../patterns";
import { activeTask, reply, type Send } from "../sendContext";
import { texts } from "../texts";
import { attachmentMismatchMessage } from "./attachmentMismatchMessage";

const UPLOAD_WINDOW_MS = 30 * 60 * 1000;

const mismatchActions = (task_type: TaskType): InlineAction[] => [
  {
    id: "continue_ignore_attachments",
    label_cn: "继续仍跑（忽略附件）",
    label_en: "Continue (ignore)",
    action: "launch_task",
    task_type,
  },
  { id: "cancel", label_cn: "取消", label_en: "Cancel", action: "dismiss" },
];

/** The user's recent uploads, newest first. They count only when the text speaks of them. */
async function mentionedUploads(send: Send) {
  if (!ATTACHMENT_WORDS_PATTERN.test(normalizeFullWidth(send.text))) return [];
  const { data, error } = await readRecentUploads(send, UPLOAD_WINDOW_MS);
  if (error) console.warn("[messaging/send] the uploads were not read:", error.message);
  // A failed read counts as no uploads, so the task still starts, without them. Rows that hold no
  // web address, such as plain text in content, are dropped.
  return (data ?? [])
    .map((row) => ({
      url: row.media_url || row.content || "",
      kind: classifyAttachmentKind(row.content_type),
    }))
    .filter(({ url }) => /^https?:\/\//i.test(url));
}

/** Outside a task, a text that asks for one starts it. */
export async function launchTask(send: Send): Promise<boolean> {
  const type = activeTask(send) ? null : detectTaskType(send.text);
  if (!type) return false;

  const uploads = await mentionedUploads(send);
  // A single upload without a role for this type holds up the whole launch, even if the others
  // would fit.
  const unusable = uploads.find(({ kind }) => !defaultAttachmentRole(type, kind));
  if (unusable) {
    await reply(send, attachmentMismatchMessage(type, unusable.kind), {
      inline_actions: mismatchActions(type),
    });
    return true;
  }

  // For other types the list stays empty, so nothing is attached below.
  const references = type === "image" ? uploads.map(({ url }) => url) : [];
  const [reference] = references;
  // The newest picture goes into the draft at once; the full list, that one included, can follow
  // only when the task has an id.
  const task = await send.tasks.enterTask({
    task_type: type,
    source: "nl_direct",
    draft_data: reference ? { reference_image_url: reference } : undefined,
  });

  if (!task) return true;
  // Entering resumes an open task of any type, such as a finished picture's.
  if (task.task_type !== type) {
    send.onRequestTaskSwitch(type);
    return true;
  }
  if (reference) await attachReferenceImages(task.id, references);
  if (type === "livestream") await reply(send, texts.livestreamGuidance);
  return true;
}
