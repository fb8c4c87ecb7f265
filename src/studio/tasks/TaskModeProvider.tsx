import { createContext, type ReactNode, use, useEffect, useMemo } from "react";
import { useObservable } from "@/core/async/useObservable";
import type { ChatTask } from "./chatTask";
import { createTaskMode, type TaskOperations } from "./taskMode";

interface TaskMode extends TaskOperations {
  currentTask: ChatTask | null;
  /** True until it is known whether another screen launched a task for this chat. */
  loading: boolean;
}

const TaskModeContext = createContext<TaskMode | null>(null);

interface TaskModeProviderProps {
  chatId: string | null;
  userId: string | null;
  children: ReactNode;
}

export function TaskModeProvider({ chatId, userId, children }: TaskModeProviderProps) {
  const mode = useMemo(() => createTaskMode(chatId && userId ? { chatId, userId } : null), [chatId, userId]);
  useEffect(() => mode.open(), [mode]);

  const currentTask = useObservable(mode.current);
  const loading = useObservable(mode.loading);
  const value = useMemo(() => ({ ...mode.operations, currentTask, loading }), [mode, currentTask, loading]);
  return <TaskModeContext value={value}>{children}</TaskModeContext>;
}

/** For a component that is also drawn outside a chat. */
export function useOptionalTaskMode(): TaskMode | null {
  return use(TaskModeContext);
}

export function useTaskMode(): TaskMode {
  const mode = useOptionalTaskMode();
  if (!mode) throw new Error("useTaskMode must be used inside <TaskModeProvider>");
  return mode;
}
