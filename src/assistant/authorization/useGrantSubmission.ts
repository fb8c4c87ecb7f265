/*
 * Stores an authorization for a signed-in user and turns the outcome into toasts and callbacks.
 * `send` starts the mutation, whose success hands the stored grant to `onStored`, while a failure
 * is sorted by its code.
 */
import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure, withReason } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { useText } from "@/core/language/useText";
import { createAuthorization, type StoredGrant } from "./api";
import type { GrantForm } from "./grantForm";
import { refusals, textRule, AUTHORIZATION_DIALOG_TEXTS as texts } from "./texts";

interface GrantSubmission {
  /** The active grant, which the form shows. */
  replaces: string | null;
  /**
   * Called after the success toast, with the grant as the backend returned it.
   */
  onStored: (grant: StoredGrant) => void;
  onContractRequired: () => void;
}

/** Sends a grant and tells the user how it went. */
export function useGrantSubmission({ replaces, onStored, onContractRequired }: GrantSubmission) {
  const t = useText(textRule);
  const askToSignIn = useAskToSignIn();
  const { user } = useAuthReady();
  const submission = useMutation({
    mutationFn: (form: GrantForm) => createAuthorization(form, replaces),
    onSuccess({ authorization, replaced }) {
      toast.success(t(replaced.length > 0 ? texts.okReplaced : texts.okCreated));
      onStored(authorization);
    },
    // A missing contract gets its own toast and callback and returns early, so the general failure
    // toast does not follow. For other codes only the title differs; the reason comes from
    // `explainFailure`.
    onError(error) {
      const code = failureCode(error);
      if (code === "contract_required") {
        toast.error(t(texts.contractRequired));
        return onContractRequired();
      }
      const title = code === "NETWORK_ERROR" ? texts.networkError : texts.failed;
      toast.error(withReason(t(title), explainFailure(error, refusals)));
    },
  });

  // Without a user nothing is sent, and the form is not kept for after signing in.
  function send(form: GrantForm) {
    if (user) submission.mutate(form);
    else askToSignIn();
  }

  return { send, submitting: submission.isPending };
}
