import { unwrap } from "@/core/backend/outcome";
import { draftOf } from "@/studio/tasks/chatTask";
import { dispatchVideoTask } from "../api";
import { VIDEO_START_PATTERN } from "../patterns";
import { draftingTask, reply, type Send } from "../sendContext";
import { texts } from "../texts";

const DEFAULT_SECONDS = 5;

const VIDEO_PHASE_STEPS: Partial<Record<string, number>> = {
  discovering: 1,
  planning: 2,
  generating: 3,
  reviewing: 4,
  publishing: 5,
  done: 6,
};

/** While a video is being drafted, every text is about it: either the word to start, or more of the brief. */
export async function draftVideo(send: Send): Promise<boolean> {
  const task = draftingTask(send, "video");
  if (!task) return false;
  const draft = draftOf(task);
  const phase = String(draft.status_phase || "discovering");

  if (["discovering", "planning"].includes(phase) && VIDEO_START_PATTERN.test(send.text.trim())) {
    await reply(send, texts.generatingVideo(String(draft.duration || DEFAULT_SECONDS)));
    await send.tasks.updateTaskState((latest) => ({
      draft_data: { ...draftOf(latest), status_phase: "generating", prediction_id: null, result_url: null },
      current_step: VIDEO_PHASE_STEPS.generating,
      result_url: null,
    }));
    return true;
  }

  send.setThinking(true);
  const answer = await unwrap(dispatchVideoTask(send, phase, draft));
  const { inline_actions } = answer;
  await reply(
    send,
    answer.reply_to_user || texts.tellMeMore,
    inline_actions?.length ? { inline_actions } : null,
  );
  if (answer.task_mismatch || send.tasks.getCurrentTask()?.id !== task.id) return true;

  // Merged into the latest draft, because a material may have been added while the assistant was thinking.
  const status_phase = answer.next_phase || phase;
  await send.tasks.updateTaskState((latest) => ({
    draft_data: { ...draftOf(latest), ...answer.draft_data_updates, status_phase },
    current_step: VIDEO_PHASE_STEPS[status_phase] ?? latest.current_step,
  }));
  return true;
}
