/*
 * Chooses between the form and the project by whether the task's draft holds a project id, and
 * owns the film draft that both sides work on.
 */
import { useExclusive } from "@/core/async/useExclusive";
import { leaveProject } from "../projects/projectInDraft";
import { completeTask } from "../tasks/api";
import { type ChatTask, draftText } from "../tasks/chatTask";
import { useTaskMode } from "../tasks/TaskModeProvider";
import type { Film } from "./api";
import { FilmProject } from "./FilmProject";
import { FilmSetup } from "./FilmSetup";
import { FILM_RATIOS, useFilmDraft } from "./useFilmDraft";

/** Turns a story into a film of several shots: first its form, then the project that was made of it. */
export default function MicrofilmTaskPanel({ task }: { task: ChatTask }) {
  const { updateTaskState, switchTask } = useTaskMode();
  // Kept at this level so that it outlives the form: the project view refills it before the form
  // is shown again.
  const draft = useFilmDraft(task);
  const [, run] = useExclusive();
  const projectId = draftText(task, "microfilm_project_id");

  // Empties the story but keeps length and ratio. The old task is completed before the switch, so
  // if that fails, no new one is begun.
  async function makeAnother() {
    draft.change({ input: "" });
    await completeTask(task);
    await switchTask({ task_type: "microfilm", source: "manual_new" });
  }

  function edit(input: string) {
    draft.change({ input });
    return updateTaskState(leaveProject("microfilm_project_id", { topic: input }));
  }

  // The stored ratio is looked up in the list of choices, and one that is no longer offered
  // becomes undefined.
  const fillIn = ({ input_text, target_duration, aspect_ratio }: Film) =>
    draft.change({
      input: input_text,
      duration: target_duration,
      aspect: FILM_RATIOS.find((ratio) => ratio === aspect_ratio),
    });

  if (!projectId) return <FilmSetup task={task} draft={draft} />;
  return (
    <FilmProject
      projectId={projectId}
      task={task}
      onMakeAnother={() => run(makeAnother)}
      onEdit={edit}
      onFillIn={fillIn}
    />
  );
}
