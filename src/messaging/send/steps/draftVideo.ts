import { unwrap } from "@/core/backend/outcome";
import { draftOf } from "@/studio/tasks/chatTask";
import { phaseOf, VIDEO_PHASE_STEPS } from "@/studio/tasks/phases";
import { dispatchVideoTask } from "../api";
import { startsVideo } from "../patterns";
import { draftingTask, reply, type Send } from "../sendContext";
import { texts } from "../texts";

const DEFAULT_SECONDS = 5;

/** While a video is being drafted, every text is about it: either the word to start, or more of the brief. */
export async function draftVideo(send: Send): Promise<boolean> {
  const task = draftingTask(send, "video");
  if (!task) return false;
  const draft = draftOf(task);
  const phase = phaseOf(task);

  if (["discovering", "planning"].includes(phase) && startsVideo(send.text)) {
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

  // Merged into the latest draft: a material or the clip itself may have arrived while the assistant was thinking.
  await send.tasks.updateTaskState((latest) => {
    const status_phase =
      answer.next_phase && answer.next_phase !== phase ? answer.next_phase : phaseOf(latest);
    return {
      draft_data: { ...draftOf(latest), ...answer.draft_data_updates, status_phase },
      current_step: VIDEO_PHASE_STEPS[status_phase] ?? latest.current_step,
    };
  });
  return true;
}
