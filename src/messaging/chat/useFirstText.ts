import { useEffect } from "react";
import { toast } from "sonner";
import { useObservable } from "@/core/async/useObservable";
import { waitingFirstText } from "@/core/chat/myAIChat";
import { texts } from "@/core/chat/texts";
import { pickText } from "@/core/language/text";
import { useTaskMode } from "@/studio/tasks/TaskModeProvider";
import type { HandleSend } from "../send/useChatSend";

/** Sends, once and as if typed, the text with which another screen has opened this chat. */
export function useFirstText(chatId: string, handleSend: HandleSend) {
  const waiting = useObservable(waitingFirstText);
  const { loading } = useTaskMode();

  useEffect(() => {
    if (loading || waiting?.chatId !== chatId || waitingFirstText.get() !== waiting) return;
    waitingFirstText.set(null);
    void handleSend(waiting.text).then((stored) => stored || toast.error(pickText(texts.firstTextNotSent)));
  }, [waiting, loading, chatId, handleSend]);
}
