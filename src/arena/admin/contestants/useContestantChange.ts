/*
 * Reports failed contestant writes as a toast and wraps such writes in a mutation. Adding and
 * photo uploads call the reporter directly; row saves and deletes use the hook.
 */
import { toast } from "sonner";
import { adminFailure, adminRefusals } from "@/core/admin/adminFailure";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure, withReason } from "@/core/backend/explainFailure";
import { reloadArena } from "../../season/api";
import { saveRefusals } from "../season/texts";
import { texts } from "./texts";

/**
 * Later keys win over adminRefusals. The no_contest key must match the code that newContestant
 * throws.
 */
const refusals = { ...adminRefusals, NO_ROWS: saveRefusals.NO_ROWS, no_contest: texts.noContest };

export async function reportContestantFailure(error: unknown, failed = "Failed") {
  toast.error(withReason(failed, explainFailure(await adminFailure(error), refusals)));
}

/** A write after which the list is read again, also when only its first half went through. */
export function useContestantChange<Input = void>(change: (input: Input) => Promise<unknown>) {
  return useExclusiveMutation({
    mutationFn: change,
    onError: (error) => reportContestantFailure(error),
    onSettled: reloadArena,
  });
}
