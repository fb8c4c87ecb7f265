import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure, withReason } from "@/core/backend/explainFailure";
import { reloadArena } from "../../season/api";
import { saveRefusals } from "../season/texts";

/** A write after which the list is read again, also when only its first half went through. */
export function useContestantChange<Input>(change: (input: Input) => Promise<unknown>) {
  return useExclusiveMutation({
    mutationFn: change,
    onError: (error) =>
      toast.error(withReason("Failed", explainFailure(error, { NO_ROWS: saveRefusals.NO_ROWS }))),
    onSettled: reloadArena,
  });
}
