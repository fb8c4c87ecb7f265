import * as z from "zod/mini";
import { serverNow } from "@/core/async/serverClock";
import type { Row } from "@/core/backend/client";

export type ChatTask = Row<"chat_tasks">;

export const DEFAULT_TASK_STEPS = {
  video: 6,
  microfilm: 5,
  livestream: 3,
  moments: 3,
  live: 3,
  blog: 4,
  product: 4,
  news: 4,
  image: 3,
  ppt: 3,
};

export type TaskType = keyof typeof DEFAULT_TASK_STEPS;

export function isTaskType(value: string | null | undefined): value is TaskType {
  return typeof value === "string" && Object.hasOwn(DEFAULT_TASK_STEPS, value);
}

export const ACTIVE_TASK_STATUSES = ["drafting", "planning", "generating", "review", "assembling"];

export function isTaskActive(task: Pick<ChatTask, "status" | "expires_at">): boolean {
  if (!ACTIVE_TASK_STATUSES.includes(task.status)) return false;
  return !task.expires_at || Date.parse(task.expires_at) > serverNow();
}

export const taskDraftSchema = z.record(z.string(), z.json());
export type TaskDraft = z.infer<typeof taskDraftSchema>;

/** The task's working data. An update sends the whole object, so copy this and change some fields. */
export function draftOf(task: ChatTask): TaskDraft {
  return taskDraftSchema.safeParse(task.draft_data).data ?? {};
}

/** Whether its user has turned to something else, and left the task in the history. */
export const isSetAside = (task: ChatTask) => draftOf(task).set_aside === true;

/**
 * The current task once `row` has changed, or `isNew`. Only a task that has just begun, as on another device, takes the
 * place of the one that its user is in: the server writes into others too, whose outcome stands in the chat. The late
 * news of a task that was switched away from loses.
 */
export function currentAfterChange(current: ChatTask | null, row: ChatTask, isNew: boolean): ChatTask | null {
  const isCurrent = row.id === current?.id;
  if (!isTaskActive(row) || isSetAside(row)) return isCurrent ? null : current;
  if (!current || isCurrent) return row;
  return isNew && Date.parse(row.created_at) >= Date.parse(current.created_at) ? row : current;
}

/** A text of the task's draft, such as the id of its project. */
export function draftText(task: ChatTask, field: string): string | null {
  const value = draftOf(task)[field];
  return typeof value === "string" && value !== "" ? value : null;
}

/** Whether the history leads back to the task. A deck completes its own, and may be wanted otherwise the next day. */
export const isResumable = (task: ChatTask) =>
  ACTIVE_TASK_STATUSES.includes(task.status) ||
  (task.status === "completed" && draftText(task, "ppt_project_id") !== null);
