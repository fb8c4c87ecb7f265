import { queryClient } from "@/core/backend/queryClient";
import { deckQuery, isFinished } from "@/studio/decks/api";
import { completed } from "@/studio/tasks/api";
import { draftText } from "@/studio/tasks/chatTask";
import { activeTask, type Send } from "../sendContext";

/** A deck's task that has outlived its deck would keep a new task from starting. The text goes on either way. */
export async function completeFinishedDeck(send: Send): Promise<boolean> {
  const task = activeTask(send);
  const deckId = task?.task_type === "ppt" && draftText(task, "ppt_project_id");
  if (!task || !deckId) return false;

  const deck = await queryClient.fetchQuery(deckQuery(deckId)).catch(() => null);
  if (isFinished(deck)) {
    await send.tasks.updateTaskState(completed, task.id);
  }
  return false;
}
