import type { TaskPatch } from "../tasks/api";
import { type ChatTask, draftOf, type TaskDraft } from "../tasks/chatTask";

type ProjectField = "microfilm_project_id" | "image_project_id" | "ppt_project_id";

/** A write that has the server make the task's new project. */
export const startProject =
  (field: ProjectField, id: string) =>
  (latest: ChatTask): TaskPatch => ({
    status: "generating",
    draft_data: { ...draftOf(latest), [field]: id, status_phase: "generating" },
  });

/** A write that takes the task back to its form, which then shows what is `said`. */
export const leaveProject =
  (field: ProjectField, said: TaskDraft = {}) =>
  (latest: ChatTask): TaskPatch => ({
    status: "drafting",
    draft_data: { ...draftOf(latest), ...said, [field]: null, status_phase: "discovering" },
  });
