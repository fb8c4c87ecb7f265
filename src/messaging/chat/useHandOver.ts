import { useEffect, useEffectEvent } from "react";
import { toast } from "sonner";
import { useObservable } from "@/core/async/useObservable";
import { postChatMessage } from "@/core/chat/messages";
import { waitingHandOver } from "@/core/chat/myAIChat";
import { texts } from "@/core/chat/texts";
import { pickText } from "@/core/language/text";
import type { ChatTask, TaskType } from "@/studio/tasks/chatTask";
import { isWorkDone } from "@/studio/tasks/phases";
import { useTaskMode } from "@/studio/tasks/TaskModeProvider";
import { isOpenToTopic } from "@/studio/video/videoDraft";
import type { HandleSend } from "../send/useChatSend";

/** Does, once, what another screen has opened the My AI chat for. */
export function useHandOver(chatId: string, me: string, handleSend: HandleSend) {
  const waiting = useObservable(waitingHandOver);
  const tasks = useTaskMode();

  /** A task that was left open is taken up if it can be about whatever its user says next. Any other stays open. */
  async function startTask(task_type: TaskType, asksForTopic: boolean) {
    const request = { task_type, source: "app_hub" };
    const isSuch = (task: ChatTask) => task.task_type === task_type;
    const current = tasks.getCurrentTask();
    if (!current)
      await tasks.enterTask(request, (left) => isSuch(left) && !isWorkDone(left) && isOpenToTopic(left));
    else if (!isSuch(current) || isWorkDone(current) || (asksForTopic && !isOpenToTopic(current)))
      await tasks.switchTask(request);
  }

  async function postOpening(content: string, writes: string | undefined) {
    const metadata = writes ? { writes } : null;
    const row = { conversation_id: chatId, sender_id: me, content_type: "ai" as const, content, metadata };
    const { error } = await postChatMessage(row);
    if (error) console.warn("[messaging/chat] the opening line was not stored:", error);
  }

  const takeOver = useEffectEvent(() => {
    const handedOver = waitingHandOver.get();
    if (handedOver?.chatId !== chatId) return;
    waitingHandOver.set(null);
    const { task, opening, writes, text } = handedOver;
    if (task) void startTask(task, Boolean(opening));
    // Otherwise the answer to the opening would go to a video that is being planned.
    else if (opening) void tasks.setAside();
    if (opening) void postOpening(opening, writes);
    if (text) void handleSend(text).then((stored) => stored || toast.error(pickText(texts.firstTextNotSent)));
  });

  useEffect(() => {
    if (waiting && !tasks.loading) takeOver();
  }, [waiting, tasks.loading]);
}
