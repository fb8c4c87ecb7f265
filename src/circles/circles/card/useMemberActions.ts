import { useMutation, useQuery } from "@tanstack/react-query";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useStartCall } from "@/calls/useStartCall";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";
import { findOrCreateDirectChat } from "@/core/chat/conversations";
import { chatPath } from "@/core/chat/paths";
import { useText } from "@/core/language/useText";
import type { CircleMember } from "../api";
import { blockedQuery, setBlocked } from "./api";
import { textRule, texts } from "./texts";

export function useMemberActions({ referred_id: id, zumi_number, display_name }: CircleMember) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { callScreen, startCall } = useStartCall(textRule);
  const blockStatus = useQuery(blockedQuery(id));

  const chat = useMutation({
    mutationFn: () => unwrap(findOrCreateDirectChat(id)),
    onError: (error) => toast.error(t(texts.cannotOpenChat), { description: explainFailure(error) }),
  });

  const block = useMutation({
    mutationFn: (blocked: boolean) => setBlocked(id, blocked),
    onSuccess({ blocked }) {
      queryClient.setQueryData(blockedQuery(id).queryKey, blocked);
      toast.success(t(blocked ? texts.blocked : texts.unblocked));
    },
    onError: (error) => toast.error(explainFailure(error)),
  });

  function call() {
    if (zumi_number) void startCall(zumi_number, "video", "normal", { label: display_name || undefined });
    else toast.error(t(texts.noNumber));
  }

  return {
    blockStatus,
    callScreen,
    busy: chat.isPending || block.isPending,
    // Given here, the callback is dropped when the card has been closed meanwhile.
    openChat: () =>
      chat.mutate(undefined, { onSuccess: (found) => navigate(chatPath(found.conversationId)) }),
    call,
    setBlocked: block.mutate,
  };
}
