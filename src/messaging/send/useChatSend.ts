import { useCallback, useRef, useState } from "react";
import { useObservable } from "@/core/async/useObservable";
import { awaitedAnswer } from "@/core/chat/awaitedAnswer";
import { sendDeadline } from "@/core/chat/messages";
import { readsChinese } from "@/core/language/text";
import { useTaskMode } from "@/studio/tasks/TaskModeProvider";
import type { Send } from "./sendContext";
import { sendText } from "./sendText";

/** Resolves when the send has been handled, and tells whether the text was stored. Never rejects. */
export type HandleSend = (text: string) => Promise<boolean>;

type ChatSendInput = Pick<Send, "conv" | "me" | "burnMode" | "onStored" | "onLeaveTask">;

export function useChatSend({ conv, me, burnMode, onStored, onLeaveTask }: ChatSendInput) {
  const tasks = useTaskMode();
  const [thinking, setThinking] = useState(false);
  const aiThinking = useObservable(awaitedAnswer)?.chatId === conv.id || thinking;
  /** The last text, if it failed. It may have been stored all the same, so sending it again keeps its id. */
  const unsent = useRef<Pick<Send, "id" | "text">>(null);

  const handleSend: HandleSend = useCallback(
    async (text) => {
      const id = unsent.current?.text === text ? unsent.current.id : crypto.randomUUID();
      unsent.current = null;
      const language = readsChinese() ? "zh" : "en";
      const stored = await sendText({
        id,
        deadline: sendDeadline(),
        text,
        conv,
        me,
        burnMode,
        language,
        tasks,
        setThinking,
        onStored,
        onLeaveTask,
      });
      if (!stored) unsent.current = { id, text };
      return stored;
    },
    [conv, me, burnMode, tasks, onStored, onLeaveTask],
  );

  return { handleSend, aiThinking };
}
