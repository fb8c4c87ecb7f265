import { useEffect, useEffectEvent } from "react";
import { draftOf, draftText } from "../tasks/chatTask";
import { phaseOf } from "../tasks/phases";
import { useTaskMode } from "../tasks/TaskModeProvider";

const NOTED = ["assembling", "failed"];

/** Notes in the task what a device has made of its deck; until then, the server notes the phases. */
export function useNotedPhase(projectId: string | null, status: string | undefined) {
  const { updateTaskState } = useTaskMode();
  const note = useEffectEvent((status_phase: string) =>
    updateTaskState((latest) =>
      draftText(latest, "ppt_project_id") === projectId && phaseOf(latest) !== status_phase
        ? { draft_data: { ...draftOf(latest), status_phase } }
        : null,
    ),
  );
  useEffect(() => {
    if (projectId && status && NOTED.includes(status)) void note(status);
  }, [projectId, status]);
}
