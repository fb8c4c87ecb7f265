/*
 * Turns a pending request into a question, and on confirmation into a task switch or exit. A null
 * request keeps the dialog shut.
 */
import { useTaskMode } from "@/studio/tasks/TaskModeProvider";
import { TaskSwitchDialog } from "@/studio/tasks/TaskSwitchDialog";
import type { TaskRequest } from "../send/sendContext";

interface TaskRequestDialogProps {
  request: TaskRequest | null;
  onClose: () => void;
}

/** Asks before a typed text switches or leaves the current creation task. */
export function TaskRequestDialog({ request, onClose }: TaskRequestDialogProps) {
  const { currentTask, switchTask, exitTask } = useTaskMode();
  const fromType = currentTask?.task_type ?? null;

  // "leave" has to be tested first, because any other request is passed on as a task type.
  function carryOut() {
    onClose();
    if (request === "leave") void exitTask();
    else if (request) void switchTask({ task_type: request, source: "nl_switch" });
  }

  // Leaving has no target type, so both sides get the current one and `leaving` tells the cases
  // apart.
  return (
    <TaskSwitchDialog
      open={request !== null}
      fromType={fromType}
      toType={request === "leave" ? fromType : request}
      leaving={request === "leave"}
      onCancel={onClose}
      onConfirm={carryOut}
    />
  );
}
