import { useCallback, useState } from "react";
import { readsChinese } from "@/core/language/text";
import { useTaskMode } from "@/studio/tasks/TaskModeProvider";
import type { Send } from "./sendContext";
import { sendText } from "./sendText";

/** Resolves when the send has been handled, and tells whether the text was stored. Never rejects. */
export type HandleSend = (text: string) => Promise<boolean>;

type ChatSendInput = Pick<Send, "conv" | "me" | "burnMode" | "onStored" | "onRequestTaskSwitch">;

export function useChatSend({ conv, me, burnMode, onStored, onRequestTaskSwitch }: ChatSendInput) {
  const tasks = useTaskMode();
  const [aiThinking, setThinking] = useState(false);

  const handleSend: HandleSend = useCallback(
    (text) => {
      const language = readsChinese("zhOnly") ? "zh" : "en";
      return sendText({
        text,
        conv,
        me,
        burnMode,
        language,
        tasks,
        setThinking,
        onStored,
        onRequestTaskSwitch,
      });
    },
    [conv, me, burnMode, tasks, onStored, onRequestTaskSwitch],
  );

  return { handleSend, aiThinking };
}
