import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { useNavigate } from "@/ui/frame/useNavigate";
import { explainFailure } from "../backend/explainFailure";
import { unwrap } from "../backend/outcome";
import { findOrCreateDirectChat } from "../chat/conversations";
import { chatPath } from "../chat/paths";
import { useText } from "../language/useText";
import { textRule, texts } from "./texts";

/** The way from somebody's card to the chat with them alone. */
export function useDirectChat(userId: string) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { mutate, isPending } = useMutation({
    mutationFn: () => unwrap(findOrCreateDirectChat(userId)),
    onError: (error) => toast.error(t(texts.cannotOpenChat), { description: explainFailure(error) }),
  });
  return {
    opening: isPending,
    // Given here, the callback is dropped when the card has been closed meanwhile.
    openChat: () => mutate(undefined, { onSuccess: (found) => navigate(chatPath(found.conversationId)) }),
  };
}
