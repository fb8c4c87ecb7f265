import { useEffect, useRef } from "react";
import { useSearchParams } from "react-router";
import { postChatMessage } from "@/core/chat/messages";
import type { TaskType } from "@/studio/tasks/chatTask";
import { useTaskMode } from "@/studio/tasks/TaskModeProvider";
import type { TaskOperations } from "@/studio/tasks/taskMode";

const TASK_OF_ACTION = new Map<string | null, TaskType>([
  ["start_livestream", "livestream"],
  ["start_video", "video"],
  ["start_moments", "moments"],
]);

interface AppHubAutoStartProps {
  isMyAI: boolean;
  conversationId: string;
  me: string;
}

async function startTask(tasks: TaskOperations, type: TaskType) {
  const request = { task_type: type, source: "app_hub" };
  // Entering resumes a task left open on an earlier visit, which may be of another type.
  const task = tasks.getCurrentTask() ?? (await tasks.enterTask(request));
  if (task && task.task_type !== type) await tasks.switchTask(request);
}

async function postOpening(conversation_id: string, sender_id: string, content: string) {
  const { error } = await postChatMessage({ conversation_id, sender_id, content_type: "ai", content });
  if (error) console.warn("[messaging/chat] the opening line was not stored:", error);
}

/** Lets a link open the My AI chat with a task started ("action") and a first line ("ai_opening"). */
export function AppHubAutoStart({ isMyAI, conversationId, me }: AppHubAutoStartProps) {
  const tasks = useTaskMode();
  const [query, setQuery] = useSearchParams();
  const done = useRef({ action: false, opening: false });

  useEffect(() => {
    if (!isMyAI || tasks.loading) return;
    const type = TASK_OF_ACTION.get(query.get("action"));
    const opening = query.get("ai_opening");
    const rest = new URLSearchParams(query);

    if (type && !done.current.action) {
      done.current.action = true;
      rest.delete("action");
      void startTask(tasks, type);
    }
    if (opening && !done.current.opening) {
      done.current.opening = true;
      rest.delete("ai_opening");
      void postOpening(conversationId, me, opening);
    }
    // At once and in one step: a reload must find neither key, and by later the user may have left.
    if (rest.size < query.size) setQuery(rest, { replace: true });
  }, [isMyAI, conversationId, me, tasks, query, setQuery]);

  return null;
}
