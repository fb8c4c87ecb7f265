import * as z from "zod/mini";
import { serverNow } from "@/core/async/serverClock";
import { readTextForm } from "@/core/chat/conventions";
import type { Upload } from "../attachments/api";
import { filesArrived } from "../attachments/arrivingFiles";
import type { TaskScope } from "../tasks/api";
import { classifyAttachmentKind } from "../tasks/attachments";
import { type ChatTask, draftOf, type TaskType } from "../tasks/chatTask";
import { readRecentUploads, UPLOAD_WINDOW_MS } from "./api";
import { meantBy } from "./meantUploads";

/** What the server reads for a deck. */
const DOCUMENT = /\.(pdf|docx?|xlsx?|csv|txt|md)$/i;

const text = z.catch(z.string(), "");
const materialsSchema = z.catch(
  z.array(z.object({ type: text, url: text, filename: text, uploaded_at: text })),
  [],
);

/** What the user has lately put into the chat, or into the task that they leave for this one, newest first. */
async function readUploads(scope: TaskScope, left: ChatTask | null) {
  const { data, error } = await readRecentUploads(scope);
  if (error) console.warn("[studio/launch] the uploads were not read:", error.message);
  const sent = (data ?? []).flatMap(({ content_type, content, media_url, created_at: uploaded_at }) => {
    if (content_type !== "text")
      return { type: content_type, url: media_url || content || "", filename: "", uploaded_at };
    const file = readTextForm(content ?? "");
    return file.form === "file" ? { type: "file", url: file.url, filename: file.name, uploaded_at } : [];
  });
  const added = left ? materialsSchema.parse(draftOf(left).user_materials) : [];
  const ageOf = ({ uploaded_at }: (typeof added)[number]) => serverNow() - Date.parse(uploaded_at);
  return [...sent, ...added.filter((file) => ageOf(file) < UPLOAD_WINDOW_MS)].sort(
    (a, b) => ageOf(a) - ageOf(b),
  );
}

/** Those of the uploads of which the wish speaks. */
export async function mentionedUploads(
  scope: TaskScope,
  type: TaskType,
  wish: string,
  left: ChatTask | null,
): Promise<Upload[]> {
  const meant = meantBy(wish, type);
  if (!Object.values(meant).includes(true)) return [];

  // To their user, what is still being sent stands in the chat as well.
  await filesArrived(scope.chatId);
  const uploads = (await readUploads(scope, left)).flatMap((upload): Upload[] => {
    const { url, filename: name } = upload;
    if (upload.type === "file" && name) {
      const ending = DOCUMENT.exec(name)?.[0];
      return meant.documents && ending ? [{ url, kind: classifyAttachmentKind("file", ending), name }] : [];
    }
    const kind = classifyAttachmentKind(upload.type);
    return meant[kind === "image" ? "pictures" : "others"] ? [{ url, kind }] : [];
  });
  return uploads.filter(({ url }) => /^https?:\/\//i.test(url));
}
