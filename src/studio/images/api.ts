import { queryOptions, skipToken } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { type NewRow, type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { postChatMessage } from "@/core/chat/messages";
import type { ChatTask } from "../tasks/chatTask";

const IMAGE_POLL_INTERVAL_MS = 4000;

export type ImageProject = Row<"image_projects">;

export const isSettled = (project?: { status: string } | null) =>
  project?.status === "done" || project?.status === "failed";

/** Each read of an unfinished project also asks the server for its next step. */
async function advance(id: string) {
  const read = () => unwrap(supabase.from("image_projects").select().eq("id", id).single());
  const project = await read();
  if (isSettled(project)) return project;
  const { error } = await callApi("image-orchestrator", { project_id: id, action: "advance" });
  if (error) console.warn("[studio/images] advancing failed:", error);
  return project.status === "planning" ? read() : project;
}

export const imageProjectQuery = (id: string | null) =>
  queryOptions({
    queryKey: ["image-project", id],
    queryFn: id ? () => advance(id) : skipToken,
    refetchInterval: ({ state }) => !isSettled(state.data) && IMAGE_POLL_INTERVAL_MS,
    refetchIntervalInBackground: true,
  });

export const insertImageProject = (project: NewRow<"image_projects">) =>
  unwrap(supabase.from("image_projects").insert(project).select().single());

/** The message has the project's id, so that it is stored once however many panels see the project finish. */
export function postImageToChat(
  task: ChatTask,
  { id, image_url, prompt, aspect_ratio, style }: ImageProject,
) {
  return unwrap(
    postChatMessage({
      id,
      conversation_id: task.chat_id,
      sender_id: task.user_id,
      content_type: "image",
      content: image_url,
      media_url: image_url,
      metadata: { source: "image_task", task_id: task.id, project_id: id, prompt, aspect_ratio, style },
    }),
  );
}
