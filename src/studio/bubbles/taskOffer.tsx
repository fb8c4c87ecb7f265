import { useState } from "react";
import type { OfferAnswer } from "@/core/chat/messages";
import { type IntentCardProps, IntentText } from "@/core/intents/IntentCard";
import { firstText, type IntentResult, paramsOf } from "@/core/intents/intentResult";
import { useText } from "@/core/language/useText";
import { launchTask } from "../launch/launchTask";
import { type TaskDraft, type TaskType, taskDraftSchema } from "../tasks/chatTask";
import { isBeingDrafted, isWorkDone } from "../tasks/phases";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { requireUserId } from "./api";
import { texts } from "./texts";

// What the three bubbles that offer a task have in common.

export const fieldOf = (result: IntentResult, name: string) =>
  firstText(result.result, name) ?? firstText(result, name);

/** What the wish has said of the work. */
export const saidIn = (result: IntentResult): TaskDraft =>
  taskDraftSchema.safeParse(paramsOf(result)).data ?? {};

/** An offer stands until it is answered. */
export function useTaskOffer({ result, conversationId, onAnswer, ...stored }: IntentCardProps) {
  const tasks = useTaskMode();
  const [given, setGiven] = useState<OfferAnswer>();
  const current = tasks.currentTask;
  const openType = current && !isWorkDone(current) ? current.task_type : null;

  function settle(answer: OfferAnswer) {
    setGiven(answer);
    onAnswer?.(answer);
  }

  /** Gives the type of the task in which the user is now. */
  async function launch(type: TaskType, begin = launchTask): Promise<string | undefined> {
    if (!conversationId) return;
    const scope = { chatId: conversationId, userId: await requireUserId() };
    const text = firstText(result, "user_text") ?? "";
    const task = await begin(tasks, scope, { type, text, said: saidIn(result) });
    if (task?.task_type === type) settle("taken");
    return task?.task_type;
  }

  return {
    tasks,
    answer: given ?? stored.answer,
    openType,
    /** A question and its card rest meanwhile. What is being made, or has failed, needs none of its user's words. */
    draftedType: current && isBeingDrafted(current) ? openType : null,
    settle,
    launch,
  };
}

export function UnsupportedTask() {
  const t = useText();
  return <IntentText>{t(texts.unsupported)}</IntentText>;
}
