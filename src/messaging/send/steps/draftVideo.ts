import { unwrap } from "@/core/backend/outcome";
import { draftOf } from "@/studio/tasks/chatTask";
import { phaseOf, VIDEO_PHASE_STEPS } from "@/studio/tasks/phases";
import { plannedClip } from "@/studio/video/plannedClip";
import { toPhase } from "@/studio/video/videoDraft";
import { dispatchVideoTask } from "../api";
import { startsVideo } from "../patterns";
import { draftingTask, reply, type Send } from "../sendContext";
import { texts } from "../texts";

/** During a video task a text starts it or adds to its brief, unless it clearly asks for something else. */
export async function draftVideo(send: Send): Promise<boolean> {
  const task = draftingTask(send, "video");
  if (!task) return false;
  const draft = draftOf(task);
  const phase = phaseOf(task);

  if (["discovering", "planning", "failed"].includes(phase) && startsVideo(send.text)) {
    const { language, seconds, requested } = plannedClip(task, send.language);
    const started = await send.tasks.updateTaskState((latest) => ({
      ...toPhase("generating", { language, result_url: null })(latest),
      result_url: null,
    }));
    if (started) await reply(send, texts.generatingVideo(seconds, seconds === requested));
    return true;
  }

  send.setThinking(true);
  const answer = await unwrap(dispatchVideoTask(send, phase, draft));
  if (answer.other_request) return false;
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
