/*
 * Greets the user of a new video task when the component using the hook mounts. The draft decides
 * the line, which is stored in the chat first; after that the task is marked as greeted and given
 * its phase. If storing fails, the task stays ungreeted and a later mount tries again.
 */
import { useEffect, useEffectEvent } from "react";
import { useText } from "@/core/language/useText";
import { isImageMaterial } from "../../../supabase/functions/_shared/catalogues/videoVendors";
import { sayInChat } from "../tasks/api";
import type { ChatTask } from "../tasks/chatTask";
import { phaseOf } from "../tasks/phases";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { GREETINGS, texts } from "./texts";
import { titleOf, toPhase, type VideoDraft, videoDraftOf } from "./videoDraft";

const isUngreeted = (task: ChatTask) => phaseOf(task) === "discovering" && !videoDraftOf(task).greeted;

/** Says what a video is made from, where its user may expect more. */
function noteFor({ source, user_materials }: VideoDraft) {
  if (source === "livestream_highlight") return texts.notRecorded;
  // One image needs no note. From the second on, the user is told that just the latest is used.
  return user_materials.filter(isImageMaterial).length > 1 ? texts.latestPhoto : null;
}

function greetingFor(draft: VideoDraft) {
  const { source, source_title, user_materials } = draft;
  const title = titleOf(draft);
  // A known title wins over the source and the photos, as the talk can then go straight to
  // details.
  if (title) return texts.saidGreeting(title);
  if (source === "livestream_highlight") return texts.highlightGreeting(source_title);
  if (user_materials.some(isImageMaterial)) return texts.photoGreeting;
  return GREETINGS[Math.floor(Math.random() * GREETINGS.length)] ?? GREETINGS[0];
}

/** Opens a new video task with a question. The line has the task's id, so all open screens post one between them. */
export function useGreeting(task: ChatTask) {
  const t = useText();
  const { updateTaskState } = useTaskMode();

  const greet = useEffectEvent(async () => {
    if (!isUngreeted(task)) return;
    const draft = videoDraftOf(task);
    const note = noteFor(draft);
    const greeting = t(greetingFor(draft)) + (note ? `\n\n${t(note)}` : "");
    const { error } = await sayInChat(task, greeting, task.id);
    if (error) return console.warn("[studio/video] the greeting was not stored:", error);
    // With a title there is nothing left to discover, so the task goes on to planning.
    const greeted = toPhase(titleOf(draft) ? "planning" : "discovering", { greeted: true });
    // Posting takes time, so the latest state is checked again: a task greeted or moved on
    // meanwhile gets no patch.
    await updateTaskState((latest) => (isUngreeted(latest) ? greeted(latest) : null), task.id);
  });
  useEffect(() => void greet(), []);
}
