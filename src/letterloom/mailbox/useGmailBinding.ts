import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { reportFailure } from "../reportFailure";
import { startGmailBinding } from "./api";

/** Sends the whole page to Google's consent. The texts are for a failed call and for a reply without an address. */
export function useGmailBinding({ failed, noAddress = failed }: { failed: string; noAddress?: string }) {
  return useMutation({
    mutationFn: startGmailBinding,
    onSuccess({ url }) {
      if (url) location.assign(url);
      else toast.error(noAddress);
    },
    onError(error) {
      if (failureCode(error) === "kyc_required") reportFailure(error);
      else toast.error(failed, { description: explainFailure(error) });
    },
  });
}
