import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { KYC_PATHS } from "@/accounts/identity/paths";
import { useOnceShown } from "@/core/async/useOnceShown";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { useText } from "@/core/language/useText";
import { useNavigate } from "@/ui/frame/useNavigate";
import { mailTexts, refusals } from "../texts";
import { startGmailBinding } from "./api";

/** Sends the whole page to Google's consent. The texts are for a failed call and for a reply without an address. */
export function useGmailBinding({ failed, noAddress = failed }: { failed: string; noAddress?: string }) {
  const t = useText();
  const navigate = useNavigate();
  const askToSignIn = useAskToSignIn();
  const onceShown = useOnceShown();
  return useMutation({
    mutationFn: startGmailBinding,
    onSuccess({ url }) {
      if (url) onceShown(() => location.assign(url));
      else toast.error(noAddress);
    },
    onError(error) {
      const code = failureCode(error);
      if (code === "UNAUTHORIZED") return askToSignIn(explainFailure(error));
      if (code !== "kyc_required") return void toast.error(failed, { description: explainFailure(error) });
      toast.error(t(refusals.kyc_required), {
        action: { label: t(mailTexts.goToKyc), onClick: () => navigate(KYC_PATHS.hub) },
      });
    },
  });
}
