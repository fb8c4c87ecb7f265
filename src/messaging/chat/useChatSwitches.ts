import { useCallback, useState } from "react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { refusal } from "@/core/backend/outcome";
import type { ChatMessage } from "@/core/chat/messages";
import { pickText } from "@/core/language/text";
import { fetchPicture, noteDrawn, openBurnMessage, openOthers } from "./burning";
import { texts } from "./texts";

/** What holds for as long as the chat screen is open, whichever chat it shows. */
export function useChatSwitches() {
  const [burnMode, setBurnMode] = useState(false);
  const [burnedIds, setBurnedIds] = useState<ReadonlySet<string>>(new Set());

  /** A reader has opened the message before; its sender has only seen it. */
  const markBurned = useCallback(({ id }: ChatMessage, mine: boolean) => {
    setBurnedIds((ids) => new Set(ids).add(id));
    noteDrawn(id);
    if (mine) void openBurnMessage(id);
  }, []);

  /** True when the message may be shown now. */
  const openBurning = useCallback(
    async (message: ChatMessage) => {
      const { data: isOpen, error } = (await fetchPicture(message))
        ? await openOthers(message)
        : { data: null, error: refusal("NETWORK_ERROR") };
      if (error) toast.error(explainFailure(error));
      else if (!isOpen) {
        toast(pickText(texts.burned));
        markBurned(message, false);
      }
      return isOpen === true;
    },
    [markBurned],
  );

  return {
    burnMode,
    toggleBurn: () => setBurnMode(!burnMode),
    burnedIds,
    markBurned,
    openBurning,
  };
}

export type ChatSwitches = ReturnType<typeof useChatSwitches>;
