import { useEffect, useEffectEvent } from "react";
import { draftOf, draftText } from "./chatTask";
import { phaseOf } from "./phases";
import { useTaskMode } from "./TaskModeProvider";

/**
 * Notes the phase that a project has reached in the task which names it under `field`. Else the task bar would go on
 * saying that the work is being made.
 */
export function useNotedPhase(field: string, projectId: string | null, phase: string | undefined) {
  const { updateTaskState } = useTaskMode();
  const note = useEffectEvent((status_phase: string) =>
    updateTaskState((latest) =>
      draftText(latest, field) === projectId && phaseOf(latest) !== status_phase
        ? { draft_data: { ...draftOf(latest), status_phase } }
        : null,
    ),
  );
  useEffect(() => {
    if (projectId && phase) void note(phase);
  }, [projectId, phase]);
}
