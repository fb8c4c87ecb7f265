import { queryOptions } from "@tanstack/react-query";
import { type NewRow, type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { changeRows } from "@/core/backend/rows";
import { uploadPublicFile } from "@/core/backend/storage";
import { deleteRow } from "@/core/editing/deleteRow";

export type Attachment = Row<"task_attachments">;

export const attachmentsQuery = (taskId: string) =>
  queryOptions({
    queryKey: ["task-attachments", taskId],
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
  const { length } = await queryClient.fetchQuery(query);
  const added = await unwrap(
    supabase
      .from("task_attachments")
      .upsert({ ...row, order_index: length }, { onConflict: "task_id,file_url", ignoreDuplicates: true })
      .select("id"),
  );
  await reloadQueries(query.queryKey);
  return added.length > 0;
}

export function uploadAttachment(userId: string, taskId: string, file: File) {
  const extension = file.name.split(".").at(-1)?.toLowerCase().replace(/\W/g, "") || "bin";
  return unwrap(
    uploadPublicFile("task-attachments", `${userId}/${taskId}/${crypto.randomUUID()}.${extension}`, file),
  );
}

export const setAttachmentRole = (id: string, role: string) =>
  changeRows(supabase.from("task_attachments").update({ role }).eq("id", id).select("id"));

export const deleteAttachment = (id: string) => unwrap(deleteRow("task_attachments", { id }));
