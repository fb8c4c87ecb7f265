import { readTextForm } from "@/core/chat/conventions";
import type { Upload } from "../attachments/api";
import type { TaskScope } from "../tasks/api";
import { classifyAttachmentKind } from "../tasks/attachments";
import type { TaskType } from "../tasks/chatTask";
import { readRecentUploads } from "./api";
import { meantBy } from "./meantUploads";

/** What the server reads for a deck. */
const DOCUMENT = /\.(pdf|docx?|xlsx?|csv|txt|md)$/i;

/** What the user has lately put into the chat, newest first, as far as their wish speaks of it. */
export async function mentionedUploads(scope: TaskScope, type: TaskType, wish: string): Promise<Upload[]> {
  const meant = meantBy(wish, type);
  if (!Object.values(meant).includes(true)) return [];
  const { data, error } = await readRecentUploads(scope);
  if (error) console.warn("[studio/launch] the uploads were not read:", error.message);

  const uploads = (data ?? []).flatMap(({ content_type, content, media_url }): Upload[] => {
    if (content_type === "text") {
      const file = readTextForm(content ?? "");
      const ending = file.form === "file" && DOCUMENT.exec(file.name)?.[0];
      if (!meant.documents || !ending) return [];
      return [{ url: file.url, kind: classifyAttachmentKind("file", ending), name: file.name }];
    }
    const kind = classifyAttachmentKind(content_type);
    return meant[kind === "image" ? "pictures" : "others"] ? [{ url: media_url || content || "", kind }] : [];
  });
  return uploads.filter(({ url }) => /^https?:\/\//i.test(url));
}
