/*
 * Gathers what the member card can do, which is chatting, calling and blocking, into one object
 * with a common `busy` flag.
 */
import { toast } from "sonner";
import { useStartCall } from "@/calls/useStartCall";
import { useText } from "@/core/language/useText";
import { useBlock } from "@/core/personCard/useBlock";
import { useDirectChat } from "@/core/personCard/useDirectChat";
import type { CircleMember } from "../api";
import { textRule, texts } from "./texts";

export function useMemberActions({ referred_id: id, zumi_number, display_name }: CircleMember) {
  const t = useText(textRule);
  const { callScreen, startCall } = useStartCall(textRule);
  const block = useBlock({ targetUserId: id });
  const { opening, openChat } = useDirectChat(id);

  function call() {
    // An empty or null name becomes undefined, so the call gets no label. The promise is not
    // awaited, as `startCall` shows a failed call in a toast itself.
    if (zumi_number) void startCall(zumi_number, "video", "normal", { label: display_name || undefined });
    else toast.error(t(texts.noNumber));
  }

  return {
    blockStatus: block.status,
    callScreen,
    busy: opening || block.isPending,
    openChat,
    call,
    setBlocked: block.setBlocked,
  };
}
