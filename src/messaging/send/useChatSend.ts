import { useCallback, useEffect } from "react";
import { useObservable } from "@/core/async/useObservable";
import { awaitedAnswer } from "@/core/chat/awaitedAnswer";
import { chatPath } from "@/core/chat/paths";
import { useTaskMode } from "@/studio/tasks/TaskModeProvider";
import { useNavigate } from "@/ui/frame/useNavigate";
import { senderOf } from "./chatSender";
import type { SenderHost } from "./sendingChat";

/** Resolves once the text is stored or kept for a later try, and with false when it was refused. Never rejects. */
export type HandleSend = (text: string) => Promise<boolean>;

interface ChatSendInput extends Omit<SenderHost, "tasks" | "openChat"> {
  me: string;
  burnMode: boolean;
  /** Grows when the chat could be read, at first or after an outage, so the backend is within reach. */
  reads: number;
}

export function useChatSend({ me, burnMode, reads, ...lent }: ChatSendInput) {
  const { conv } = lent;
  const tasks = useTaskMode();
  const navigate = useNavigate();
  const sender = senderOf(conv.id, me);

  useEffect(() => sender.attach({ ...lent, tasks, openChat: () => navigate(chatPath(conv.id)) }));

  // My AI's answer depends on the task in progress.
  const isReady = reads > 0 && !tasks.loading;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the end of an outage is a reason to try again
  useEffect(() => {
    if (isReady) sender.resume();
  }, [sender, isReady, reads]);

  const thinking = useObservable(sender.thinking);
  const aiThinking = useObservable(awaitedAnswer)?.chatId === conv.id || thinking;
  const handleSend: HandleSend = useCallback((text) => sender.send(text, burnMode), [sender, burnMode]);
  return { handleSend, aiThinking };
}
