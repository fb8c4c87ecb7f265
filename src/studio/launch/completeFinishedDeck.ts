import { queryClient } from "@/core/backend/queryClient";
import { deckQuery } from "../decks/api";
import { isOver } from "../projects/api";
import { completed } from "../tasks/api";
import { draftText } from "../tasks/chatTask";
import type { TaskOperations } from "../tasks/taskMode";

/** A deck's task that has outlived its deck would keep a new task from starting. */
export async function completeFinishedDeck(tasks: TaskOperations): Promise<void> {
  const task = tasks.getCurrentTask();
  const deckId = task?.task_type === "ppt" && draftText(task, "ppt_project_id");
  if (!task || !deckId) return;

  const deck = await queryClient.fetchQuery(deckQuery(deckId)).catch(() => null);
  if (isOver(deck)) await tasks.updateTaskState(completed, task.id);
}
