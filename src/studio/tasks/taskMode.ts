import { toast } from "sonner";
import { observable } from "@/core/async/observable";
import { serverTime } from "@/core/async/serverClock";
import { explainFailure } from "@/core/backend/explainFailure";
import { pickText } from "@/core/language/text";
import { onRows } from "@/core/realtime/feeds";
import { subscribe } from "@/core/realtime/subscribe";
import {
  completed,
  findCurrentTask,
  findResumableTask,
  hurryTask,
  insertTask,
  listRecentTasks,
  readTask,
  reviseTask,
  type TaskPatch,
  type TaskScope,
  updateTask,
} from "./api";
import {
  type ChatTask,
  currentAfterChange,
  DEFAULT_TASK_STEPS,
  draftOf,
  draftText,
  isSetAside,
  isTaskActive,
  type TaskDraft,
  type TaskType,
} from "./chatTask";
import { pickUpPendingLaunch } from "./pendingLaunch";
import { isBeingMade, isWorkDone } from "./phases";
import { texts } from "./texts";

interface StartRequest {
  task_type: TaskType;
  total_steps?: number;
  draft_data?: TaskDraft;
  /** How the task was started, such as "nl_direct" or "app_hub". */
  source: string;
}

/** Tells of the tasks of one chat. */
export const taskChannel = ({ chatId, userId }: TaskScope) => `chat-task-live:${chatId}:${userId}`;

/** The creation task in progress in one chat. A failed operation shows a toast and changes nothing. */
export function createTaskMode(scope: TaskScope | null) {
  const current = observable<ChatTask | null>(null);
  const loading = observable(scope !== null);
  let writing = Promise.resolve(false);
  let givenUp: string | null = null;

  function follow(row: ChatTask, isNew = false) {
    if (row.user_id === scope?.userId) current.set(currentAfterChange(current.get(), row, isNew));
  }

  /** Reads the current task again, or finds the one that its user is in. */
  async function catchUp() {
    if (!scope) return;
    const before = current.get();
    const { data, error } = await (before ? readTask(before.id) : findCurrentTask(scope));
    if (error) console.warn("[studio/tasks] the task was not read:", error);
    // What has not changed must not have the chat drawn again.
    if (data && data.updated_at !== before?.updated_at && current.get() === before) follow(data);
  }

  /** Follows the chat's tasks until the returned function is called. */
  function open(): (() => void) | undefined {
    if (!scope) return;
    let isOpen = true;
    void pickUpPendingLaunch(scope, () => isOpen).then(async (task) => {
      if (task) current.set(task);
      else await catchUp();
      if (isOpen) loading.set(false);
    });
    const leave = subscribe(taskChannel(scope), {
      feeds: [
        onRows({ table: "chat_tasks", event: "*", filter: `chat_id=eq.${scope.chatId}` }, (change) => {
          if (change.eventType !== "DELETE") follow(change.new, change.eventType === "INSERT");
          else if (change.old.id === current.get()?.id) current.set(null);
        }),
      ],
      onSync: catchUp,
    });
    return () => {
      isOpen = false;
      leave();
    };
  }

  async function create(within: TaskScope, request: StartRequest): Promise<ChatTask | null> {
    const { data, error } = await insertTask(within, {
      task_type: request.task_type,
      total_steps: request.total_steps ?? DEFAULT_TASK_STEPS[request.task_type],
      draft_data: { ...request.draft_data, source: request.source },
    });
    if (error) {
      toast.error(explainFailure(error));
      return null;
    }
    current.set(data);
    return data;
  }

  async function takeUp(task: ChatTask) {
    current.set(task);
    // What is finished is only shown again, and does not come back with the chat.
    if (task.status === "completed") return;
    await operations.updateTaskState((latest) => {
      if (isSetAside(latest)) return { draft_data: { ...draftOf(latest), set_aside: null } };
      // One that had lapsed is kept again from the write on.
      return isTaskActive(latest) ? null : { updated_at: serverTime() };
    });
  }

  const operations = {
    /** For work that awaits in between, and must not act on the task of an earlier render. */
    getCurrentTask: current.get,

    /** Whether the user has left the task for good, also while the reply to that is still to come. */
    isGivenUp: (id: string) => id === givenUp,

    /** For a screen that cannot rely on the change feed alone. */
    catchUp,

    /** Resumes the task that was left open last, if it `suits`; else creates the requested one. */
    async enterTask(
      request: StartRequest,
      suits: (task: ChatTask) => boolean = () => true,
    ): Promise<ChatTask | null> {
      if (!scope) return null;
      const { data: active, error } = await findResumableTask(scope);
      if (error) {
        toast.error(explainFailure(error));
        return null;
      }
      if (!active || !suits(active)) return create(scope, request);
      await takeUp(active);
      const { draft_data } = request;
      if (draft_data?.user_materials || (draft_data?.topic && !draftText(active, "topic")))
        await operations.updateTaskState((latest) => ({ draft_data: { ...draftOf(latest), ...draft_data } }));
      return current.get();
    },

    /** Creates a task and leaves the current one open, first in the history. */
    async switchTask(request: StartRequest): Promise<ChatTask | null> {
      if (!scope) return null;
      const previous = current.get();
      if (previous) await updateTask(previous.id, { updated_at: serverTime() });
      return create(scope, request);
    },

    /** Leaves the current task open, in the history, for something else that is no task. */
    async setAside(): Promise<void> {
      const isAside = await operations.updateTaskState((latest) => ({
        draft_data: { ...draftOf(latest), set_aside: true },
      }));
      if (isAside) current.set(null);
    },

    /** Ends the current task for good. One whose work is done counts as completed, any other as cancelled. */
    async exitTask(): Promise<void> {
      const task = current.get();
      if (!task) return;
      givenUp = task.id;
      const cancelled = { status: "cancelled", completed_at: serverTime() };
      const { data: closed, error } = await updateTask(
        task.id,
        isWorkDone(task) ? completed(task) : cancelled,
      );
      if (error) {
        givenUp = null;
        return void toast.error(explainFailure(error));
      }
      follow(closed[0]);
      if (isBeingMade(task)) void hurryTask(task.id);
      // Other work may have been left going, or have ended unseen.
      await catchUp();
    },

    /**
     * Writes columns of the current task and tells whether that worked. Writes take turns, so a patch
     * given as a function sees what the writes before it stored, and gives null to write nothing. Work that has
     * waited names its task with `onlyId`, and writes nothing if another is current by now.
     */
    updateTaskState(
      patch: TaskPatch | ((task: ChatTask) => TaskPatch | null),
      onlyId?: string,
    ): Promise<boolean> {
      const called = current.get();
      if (!called || (onlyId && called.id !== onlyId)) return Promise.resolve(false);
      const turn = writing.then(async () => {
        const latest = current.get();
        const task = latest?.id === called.id ? latest : called;
        const stored = await reviseTask(task, typeof patch === "function" ? patch : () => patch);
        if (stored && current.get()?.id === stored.id) current.set(stored);
        // A clip that is given up costs nothing if the service hears of it in time.
        if (stored && isBeingMade(task) && !isBeingMade(stored)) void hurryTask(task.id);
        return stored !== null;
      });
      writing = turn.catch((error) => {
        toast.error(explainFailure(error));
        return false;
      });
      return writing;
    },

    /** The user's recent tasks, of every chat. Rejects when they cannot be read. */
    async refreshHistory(): Promise<ChatTask[]> {
      return scope ? listRecentTasks(scope.userId) : [];
    },

    async resumeTask(id: string): Promise<void> {
      const { data, error } = await readTask(id);
      if (data) await takeUp(data);
      else toast.error(error ? explainFailure(error) : pickText(texts.notFound));
    },
  };

  return { current, loading, open, operations };
}

export type TaskOperations = ReturnType<typeof createTaskMode>["operations"];
