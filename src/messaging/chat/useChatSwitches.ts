import { useCallback, useState } from "react";
import { toast } from "sonner";
import type { ChatMessage } from "@/core/chat/messages";
import { useText } from "@/core/language/useText";
import { updateMessage } from "./api";
import { texts } from "./texts";

/** What holds for as long as the chat screen is open, whichever chat it shows. */
export function useChatSwitches() {
  const t = useText();
  const [burnMode, setBurnMode] = useState(false);
  const [muted, setMuted] = useState(false);
  const [burnedIds, setBurnedIds] = useState<ReadonlySet<string>>(new Set());

  /** A reader only hides the message; the sender's screen ends it for everyone who comes later. */
  const markBurned = useCallback((message: ChatMessage, mine: boolean) => {
    setBurnedIds((ids) => new Set(ids).add(message.id));
    if (mine) void updateMessage(message, { deleted_at: new Date().toISOString() });
  }, []);

  return {
    burnMode,
    toggleBurn: () => setBurnMode(!burnMode),
    burnedIds,
    markBurned,
    muted,
    toggleMute() {
      setMuted(!muted);
      toast.success(t(muted ? texts.unmuted : texts.muted));
    },
  };
}

export type ChatSwitches = ReturnType<typeof useChatSwitches>;
