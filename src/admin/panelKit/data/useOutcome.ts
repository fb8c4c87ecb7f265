import { toast } from "sonner";
import { adminFailure } from "@/core/admin/adminFailure";
import { reloadPanel } from "@/core/admin/consoleQuery";
import { earlierDecisions } from "@/core/admin/decideOnce";
import { useVerdict } from "@/core/admin/keptRows";
import { explainFailure, type RefusalWords } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import type { Text } from "@/core/language/text";
import { operatorRefusals, words } from "../texts";
import { useConsoleText } from "../useConsoleText";

export interface OutcomeWords<Input, Result> {
  /** The toast of a success. */
  done?: Text | ((result: Result, input: Input) => Text);
  doneDetail?(result: Result): Text;
  /** The title of a failure's toast, above its reason. */
  failed?: Text;
  refusals?: RefusalWords;
  /** Runs once the panel shows what was stored: the moment to drop a draft or close a form. */
  onDone?(result: NoInfer<Result>): void;
  /** In place of a failure's toast. */
  onRefused?(reason: string, code: string | undefined): void;
}

/** Reports what became of an operator's change, and reads the open panel again. */
export function useOutcome<Input, Result>(action: OutcomeWords<Input, Result>) {
  const t = useConsoleText();
  const noteVerdict = useVerdict();
  const { done, doneDetail, failed = words.failed } = action;
  return {
    async succeed(result: Result, input: Input) {
      if (done) {
        const description = doneDetail && t(doneDetail(result));
        const verdict = t(typeof done === "function" ? done(result, input) : done);
        noteVerdict(verdict);
        toast.success(verdict, { description });
      }
      await reloadPanel();
      action.onDone?.(result);
    },
    async fail(error: unknown) {
      const failure = await adminFailure(error);
      const code = failureCode(failure);
      const decided = earlierDecisions[code ?? ""];
      if (decided) {
        noteVerdict(t(decided));
        toast(t(decided));
        return reloadPanel();
      }
      // What a colleague did first, or this operator, where only the reply was lost.
      void reloadPanel();
      const reason = explainFailure(failure, { ...operatorRefusals, ...action.refusals });
      if (action.onRefused) action.onRefused(reason, code);
      else toast.error(t(failed), { description: reason });
    },
  };
}
