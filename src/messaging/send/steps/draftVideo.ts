import { unwrap } from "@/core/backend/outcome";
import type { Text } from "@/core/language/text";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { filesArrived } from "@/studio/attachments/arrivingFiles";
import { type ChatTask, draftOf, draftText } from "@/studio/tasks/chatTask";
import { phaseOf } from "@/studio/tasks/phases";
import { musicAskedFor } from "@/studio/video/api";
import { plannedClip } from "@/studio/video/plannedClip";
import { toPhase } from "@/studio/video/videoDraft";
import { dispatchVideoTask } from "../api";
import { draftingTask, reply, type Send } from "../sendContext";
import { texts } from "../texts";

const PLANNED = ["discovering", "planning", "failed"];

/** Has the planned video made, and gives what My AI says to that; null if another screen came first. */
async function startVideo(send: Send, task: ChatTask): Promise<Text | null> {
  let planned = plannedClip(task, send.language);
  const started = await send.tasks.updateTaskState((latest) => {
    if (phaseOf(latest) !== phaseOf(task)) return null;
    // With a photo that has arrived since, another service may make the clip.
    planned = plannedClip(latest, send.language);
    const fields = { language: planned.language, result_url: null, last_text: send.id };
    return { ...toPhase("generating", fields)(latest), result_url: null };
  }, task.id);
  return started ? texts.generatingVideo(planned.seconds, planned.requested) : null;
}

/** During a video task a text is about that video, unless it clearly asks for something else. */
export async function draftVideo(send: Send): Promise<boolean> {
  const task = await draftingTask(send, "video");
  if (!task) return false;
  // A closing page may cut off the line that answers a text, but not order a second clip with it.
  if (draftText(task, "last_text") === send.id) return true;

  const phase = phaseOf(task);
  const arrival = filesArrived(task.id);
  send.setThinking(true);
  const answer = await unwrap(dispatchVideoTask(send, phase, draftOf(task)));
  if (answer.other_request) return false;
  if (answer.leaves_task) {
    send.onLeaveTask();
    return true;
  }
  const { inline_actions, draft_data_updates: updates } = answer;
  const next_phase = answer.next_phase || phase;

  if (next_phase === "generating" && phase !== next_phase && !(await arrival)) {
    await reply(send, texts.fileNotArrived);
    return true;
  }
  if (next_phase === "generating" && PLANNED.includes(phase)) {
    const line = await startVideo(send, task);
    if (line) await reply(send, line);
    return true;
  }
  if (next_phase !== phase || Object.keys(updates ?? {}).length > 0) {
    // Merged into the latest draft: a material or the clip itself may have arrived while the assistant was thinking.
    const changed = await send.tasks.updateTaskState((latest) => {
      const fields = {
        ...updates,
        ...musicAskedFor(updates ?? {}),
        // They may name a platform.
        ...(next_phase === "publishing" && { publish_words: firstCharacters(send.text, 200) }),
        last_text: send.id,
      };
      return toPhase(next_phase === phase ? phaseOf(latest) : next_phase, fields)(latest);
    }, task.id);
    if (!changed) return true;
  }
  await reply(
    send,
    answer.reply_to_user || texts.tellMeMore,
    inline_actions?.length ? { inline_actions } : null,
  );
  return true;
}
