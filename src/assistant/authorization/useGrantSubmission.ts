import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { withDetail } from "@/core/backend/moneyAction";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { createAuthorization, type StoredGrant } from "./api";
import type { GrantForm } from "./grantForm";
import { AUTHORIZATION_DIALOG_TEXTS as texts } from "./texts";

const REFUSAL_TEXTS = new Map<string | undefined, Text>([
  ["all_caps_zero", texts.errCapsZero],
  ["empty_scope", texts.errEmptyScope],
]);

interface GrantOutcomes {
  onStored: (grant: StoredGrant) => void;
  onContractRequired: () => void;
}

/** Sends a grant and tells the user how it went. */
export function useGrantSubmission({ onStored, onContractRequired }: GrantOutcomes) {
  const t = useText("zhAndTw");
  const askToSignIn = useAskToSignIn();
  const { user } = useAuthReady();
  const submission = useMutation({
    mutationFn: createAuthorization,
    onSuccess(result) {
      if (result.ok) {
        toast.success(t(result.reply.replaced.length > 0 ? texts.okReplaced : texts.okCreated));
        onStored(result.reply.authorization);
      } else if (result.code === "contract_required") {
        toast.error(t(texts.contractRequired));
        onContractRequired();
      } else {
        const known = REFUSAL_TEXTS.get(result.code);
        toast.error(withDetail(t(texts.failed), known ? t(known) : result.detail || "unknown"));
      }
    },
    onError: (error) => toast.error(withDetail(t(texts.networkError), error.message)),
  });

  function send(form: GrantForm) {
    if (user) submission.mutate(form);
    else askToSignIn(t(texts.signInFirst));
  }

  return { send, submitting: submission.isPending };
}
