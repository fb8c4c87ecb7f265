import { useTransition } from "react";
import { useNavigate } from "@/ui/frame/useNavigate";
import { toast } from "@/ui/overlays/lazyToast";
import { useExclusive } from "../async/useExclusive";
import { useOnceShown } from "../async/useOnceShown";
import { currentUserId } from "../auth/session";
import { useAskToSignIn } from "../auth/useAskToSignIn";
import { explainFailure } from "../backend/explainFailure";
import { findOrCreateMyAIChat, waitingHandOver } from "./myAIChat";
import { chatPath } from "./paths";

/** Begins a video in the My AI chat. A visitor is turned down with `refusal`, and may sign in. */
export function useVideoTask(refusal: string, failure: string) {
  const navigate = useNavigate();
  const askToSignIn = useAskToSignIn();
  const onceShown = useOnceShown();
  const [opening, run] = useExclusive();
  /** While the chat's code is fetched. */
  const [entering, startEntering] = useTransition();

  async function begin() {
    try {
      const userId = await currentUserId();
      if (!userId) return askToSignIn(refusal);
      const chatId = await findOrCreateMyAIChat(userId);
      onceShown(() => {
        waitingHandOver.set({ chatId, task: "video" });
        startEntering(() => void navigate(chatPath(chatId)));
      });
    } catch (error) {
      toast.error(failure, { description: explainFailure(error) });
    }
  }

  return { openVideoTask: () => void run(begin), isOpening: opening || entering };
}
