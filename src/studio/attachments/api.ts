/*
 * Reads and writes the rows that tie files to a task, and uploads the files themselves. A task
 * holds an address once, so adding it again leaves the first row as it was. attach puts a single
 * file at the end, while attachUploads and attachAgain build rows with their order already set and
 * pass them to attachAll, which also announces them as arriving. Each way of adding then reloads
 * the task's list.
 */
import { queryOptions } from "@tanstack/react-query";
import { type NewRow, type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { changeRows } from "@/core/backend/rows";
import { uploadPublicFile } from "@/core/backend/storage";
import { deleteRow } from "@/core/editing/deleteRow";
import { svgAsPng, uprightPicture } from "@/platform/drawablePicture";
import { type AttachmentKind, defaultAttachmentRole } from "../tasks/attachments";
import { type ChatTask, isTaskType } from "../tasks/chatTask";
import { noteArrival } from "./arrivingFiles";

export type Attachment = Row<"task_attachments">;

/**
 * The key carries the task id, so the functions below can fetch and reload the list of one task
 * alone.
 */
export const attachmentsQuery = (taskId: string) =>
  queryOptions({
    queryKey: ["task-attachments", taskId],
    // Rows with the same order_index fall back to their time of creation.
    queryFn: () =>
      unwrap(
        supabase
          .from("task_attachments")
          .select()
          .eq("task_id", taskId)
          .order("order_index")
          .order("created_at"),
      ),
  });

/** Adds a file at the end, unless the task has it already. Answers whether it was added. */
export async function attach(row: Omit<NewRow<"task_attachments">, "order_index">): Promise<boolean> {
  const query = attachmentsQuery(row.task_id);
  // Files at 0, 1 and 2 give the new one 3. If the file at 0 was removed, the length of 2 ties
  // with the one still at 2, and created_at puts the newer file last.
  const { length } = await queryClient.fetchQuery(query);
  // An ignored duplicate gives back no row, so an empty result means that the task had the file
  // already.
  const added = await unwrap(
    supabase
      .from("task_attachments")
      .upsert({ ...row, order_index: length }, { onConflict: "task_id,file_url", ignoreDuplicates: true })
      .select("id"),
  );
  await reloadQueries(query.queryKey);
  return added.length > 0;
}

async function attachAll(taskId: string, rows: NewRow<"task_attachments">[]) {
  const added = supabase
    .from("task_attachments")
    .upsert(rows, { onConflict: "task_id,file_url", ignoreDuplicates: true });
  // The insert is handed over before it has settled, so that filesArrived can wait for it. The
  // reload has to follow, or it could miss the new rows.
  await noteArrival(taskId, unwrap(added));
  await reloadQueries(attachmentsQuery(taskId).queryKey);
}

export type Upload = { url: string; kind: AttachmentKind; name?: string };

/** Adds what was in the chat before the task. The image panel may have added the first of them already. */
export async function attachUploads({ id, task_type }: ChatTask, uploads: Upload[]): Promise<void> {
  // An unknown task type, or one without a default for this kind, falls back to reference. An
  // empty name leaves filename out of the metadata.
  const rows = uploads.map(({ url, kind, name }, order_index) => ({
    task_id: id,
    file_url: url,
    file_type: kind,
    role: (isTaskType(task_type) && defaultAttachmentRole(task_type, kind)) || "reference",
    order_index,
    metadata: { source: "auto_detected_dispatch", ...(name && { filename: name }) },
  }));
  await attachAll(id, rows);
}

/** Gives a task the files of an earlier one, for the same purposes. */
export async function attachAgain(task_id: string, files: Attachment[]): Promise<void> {
  // Only these columns are taken over, so each copy gets its own id but points to the same stored
  // file.
  const rows = files.map(({ file_url, file_type, role, order_index, metadata }) => ({
    task_id,
    file_url,
    file_type,
    role,
    order_index,
    metadata,
  }));
  await attachAll(task_id, rows);
}

export async function uploadAttachment(userId: string, taskId: string, given: File) {
  const file = await uprightPicture(await svgAsPng(given));
  // Taken from the converted file, so it fits what is uploaded. Photo.JPG gives jpg, README
  // without a dot gives readme, and a name ending in a dot gives bin.
  const extension = file.name.split(".").at(-1)?.toLowerCase().replace(/\W/g, "") || "bin";
  // The random name keeps two files of the same name from colliding in the task's folder.
  return unwrap(
    uploadPublicFile("task-attachments", `${userId}/${taskId}/${crypto.randomUUID()}.${extension}`, file),
  );
}

export const setAttachmentRole = (id: string, role: string) =>
  changeRows(supabase.from("task_attachments").update({ role }).eq("id", id).select("id"));

export const deleteAttachment = (id: string) => unwrap(deleteRow("task_attachments", { id }));
