import { useState } from "react";
import { toast } from "sonner";
import { isMuted, setMuted } from "@/core/chat/mutedChats";
import { useText } from "@/core/language/useText";
import { texts } from "./texts";

/** Whether new messages of one chat are heard: until the user mutes it on this device. */
export function useMuteSwitch(conversationId: string) {
  const t = useText();
  const [muted, showMuted] = useState(() => isMuted(conversationId));

  function toggleMute() {
    showMuted(!muted);
    setMuted(conversationId, !muted);
    toast.success(t(muted ? texts.unmuted : texts.muted));
  }

  return { muted, toggleMute };
}
