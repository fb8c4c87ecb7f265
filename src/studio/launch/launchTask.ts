import { toast } from "sonner";
import { unwrap } from "@/core/backend/outcome";
import { type InlineAction, postChatMessage } from "@/core/chat/messages";
import { pickText } from "@/core/language/text";
import { toSimplified } from "../../../supabase/functions/_shared/catalogues/simplified";
import { attachUploads, type Upload } from "../attachments/api";
import { texts } from "../attachments/texts";
import { completeTask, type TaskScope } from "../tasks/api";
import { defaultAttachmentRole } from "../tasks/attachments";
import { type ChatTask, draftOf, draftText, type TaskDraft, type TaskType } from "../tasks/chatTask";
import { isBeingMade, isWorkDone, phaseOf } from "../tasks/phases";
import type { TaskOperations } from "../tasks/taskMode";
import { musicAskedFor } from "../video/api";
import { isOpenToTopic } from "../video/videoDraft";
import { attachmentMismatchMessage } from "./attachmentMismatchMessage";
import { completeFinishedDeck } from "./completeFinishedDeck";
import { mentionedUploads } from "./mentionedUploads";

const mismatchActions = (task_type: TaskType, draft_data: TaskDraft): InlineAction[] => [
  {
    id: "continue_ignore_attachments",
    label_cn: "继续仍跑（忽略附件）",
    label_en: "Continue (ignore)",
    action: "launch_task",
    task_type,
    draft_data,
  },
  { id: "cancel", label_cn: "取消", label_en: "Cancel", action: "dismiss" },
];

/** As a video's draft lists what it is made from. */
const materialOf = ({ kind: type, url }: Upload) => ({ type, url });

const NO_TITLE =
  /^$|\b(this|that|attached|uploaded) (document|file|pdf|report|article|paper|essay)\b|([这那][个份篇]|上面的)(文件|文档|报告|文章|论文)/i;

/** The template that shows the most of its owner's photos. The usual one has room for two. */
const FOR_PHOTOS = "editorial-magazine";

/** The latest document counts most, while photos are shown in the order in which they were sent. */
function inOrderOfSlides(uploads: Upload[]) {
  const isPhoto = ({ kind }: Upload) => kind === "image";
  return [...uploads.filter((upload) => !isPhoto(upload)), ...uploads.filter(isPhoto).toReversed()];
}

interface Wish {
  type: TaskType;
  /** In the user's words. */
  text: string;
  /** What the words say of the work, for the fields of its form. */
  said: TaskDraft;
}

/** A video of which nothing has been said yet. Any form may hold what its user has typed. */
const isBlank = (task: ChatTask) =>
  task.task_type === "video" && phaseOf(task) === "discovering" && isOpenToTopic(task);

/** Whether a task that was left open can take up the wish, so that nothing is lost of either. */
function suits(task: ChatTask, { type, said }: Wish): boolean {
  if (task.task_type !== type || task.status !== "drafting") return false;
  if (isBeingMade(task) || isWorkDone(task) || !isOpenToTopic(task)) return false;
  return !said.topic || (!draftText(task, "topic") && !draftOf(task).greeted);
}

/**
 * Starts the task that a text asks for, and gives the task in which the user is now: one of another type, if they
 * were in the middle of it. Null when there is none, as when an upload does not suit the task and the chat asks what
 * to do.
 */
export async function launchTask(
  tasks: TaskOperations,
  scope: TaskScope,
  wish: Wish,
): Promise<ChatTask | null> {
  const { type } = wish;
  await completeFinishedDeck(tasks);
  const open = tasks.getCurrentTask();
  if (open && open.task_type !== type && !isWorkDone(open) && !isBlank(open)) return open;
  // As "Make another" does.
  if (open?.task_type === type && isWorkDone(open)) await completeTask(open);
  return begin(scope, wish, open, (request) => tasks.enterTask(request, (left) => suits(left, wish)));
}

/** The same for a user who leaves the task that they are in the middle of. It stays in the history. */
export const switchToTask: typeof launchTask = (tasks, scope, wish) =>
  begin(scope, wish, tasks.getCurrentTask(), tasks.switchTask);

async function begin(
  scope: TaskScope,
  { type, text, said }: Wish,
  left: ChatTask | null,
  enter: TaskOperations["switchTask"],
): Promise<ChatTask | null> {
  const uploads = await mentionedUploads(scope, type, text, left);
  // A film is made from its story alone.
  const unusable = uploads.find(({ kind }) => type === "microfilm" || !defaultAttachmentRole(type, kind));
  if (unusable) {
    await unwrap(
      postChatMessage({
        conversation_id: scope.chatId,
        sender_id: scope.userId,
        content_type: "ai",
        content: pickText(attachmentMismatchMessage(type, unusable.kind)),
        metadata: { inline_actions: mismatchActions(type, said) },
      }),
    );
    return null;
  }

  // The video service starts from a picture, and from nothing else.
  const used = type === "video" ? uploads.filter(({ kind }) => kind === "image") : uploads;
  const reference = type === "image" && used[0]?.url;
  // Slides of "this document" are called by its name.
  const document = type === "ppt" && used.find(({ name }) => name)?.name?.replace(/\.\w+$/, "");
  const topic = document && NO_TITLE.test(toSimplified(String(said.topic ?? ""))) && document;
  const draft_data = {
    ...said,
    ...musicAskedFor(said),
    ...(topic && { topic, wish: { topic, words: text } }),
    ...(reference && { reference_image_url: reference }),
    ...(type === "ppt" && used.filter(({ kind }) => kind === "image").length > 2 && { template: FOR_PHOTOS }),
    ...(type === "video" && used.length > 0 && { user_materials: used.map(materialOf) }),
  };
  const task = await enter({ task_type: type, source: "nl_direct", draft_data });
  if (task && used.length > 0) {
    if (type === "image") await attachUploads(task, used);
    if (type === "ppt") await attachUploads(task, inOrderOfSlides(used));
    // On a phone, the form's list of them begins below the screen.
    const description = used.flatMap(({ name }) => name ?? []).join(", ");
    if (type === "video" || type === "ppt")
      toast.success(pickText(texts.added(used.length)), { description });
  }
  return task;
}
