import type { TaskPatch } from "../tasks/api";
import { type ChatTask, draftOf } from "../tasks/chatTask";

type ProjectField = "microfilm_project_id" | "image_project_id" | "ppt_project_id";

/** A write that has the server make the task's new project. */
export const startProject =
  (field: ProjectField, id: string) =>
  (latest: ChatTask): TaskPatch => ({
    status: "generating",
    draft_data: { ...draftOf(latest), [field]: id, status_phase: "generating" },
  });

/** A write that takes the task back to its form. */
export const leaveProject =
  (field: ProjectField) =>
  (latest: ChatTask): TaskPatch => ({
    status: "drafting",
    draft_data: { ...draftOf(latest), [field]: null, status_phase: "discovering" },
  });
