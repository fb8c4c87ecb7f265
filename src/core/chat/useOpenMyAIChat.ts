import { useNavigate } from "@/ui/frame/useNavigate";
import { toast } from "@/ui/overlays/lazyToast";
import { useAskToSignIn } from "../auth/useAskToSignIn";
import { explainFailure } from "../backend/explainFailure";
import { failureCode } from "../backend/failureCode";
import { openMyAIChat } from "./myAIChat";

/** Opens the My AI chat, and sends a first text there. A visitor is turned down with `refusal`, and may sign in. */
export function useOpenMyAIChat(refusal?: string) {
  const navigate = useNavigate();
  const askToSignIn = useAskToSignIn();

  return async (firstText?: string): Promise<void> => {
    try {
      await openMyAIChat(navigate, firstText);
    } catch (error) {
      const reason = explainFailure(error);
      if (failureCode(error) === "AUTH_REQUIRED") askToSignIn(refusal ?? reason);
      else toast.error(reason);
    }
  };
}
