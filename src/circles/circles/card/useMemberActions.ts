import { useMutation } from "@tanstack/react-query";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useStartCall } from "@/calls/useStartCall";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { findOrCreateDirectChat } from "@/core/chat/conversations";
import { chatPath } from "@/core/chat/paths";
import { useText } from "@/core/language/useText";
import { useBlock } from "@/core/personCard/useBlock";
import type { CircleMember } from "../api";
import { textRule, texts } from "./texts";

export function useMemberActions({ referred_id: id, zumi_number, display_name }: CircleMember) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { callScreen, startCall } = useStartCall(textRule);
  const block = useBlock({ targetUserId: id });

  const chat = useMutation({
    mutationFn: () => unwrap(findOrCreateDirectChat(id)),
    onError: (error) => toast.error(t(texts.cannotOpenChat), { description: explainFailure(error) }),
  });

  function call() {
    if (zumi_number) void startCall(zumi_number, "video", "normal", { label: display_name || undefined });
    else toast.error(t(texts.noNumber));
  }

  return {
    blockStatus: block.status,
    callScreen,
    busy: chat.isPending || block.isPending,
    // Given here, the callback is dropped when the card has been closed meanwhile.
    openChat: () =>
      chat.mutate(undefined, { onSuccess: (found) => navigate(chatPath(found.conversationId)) }),
    call,
    setBlocked: block.setBlocked,
  };
}
