import { toast } from "sonner";
import { reloadPanel } from "@/core/admin/consoleQuery";
import { earlierDecisions } from "@/core/admin/decideOnce";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure, type RefusalWords } from "@/core/backend/explainFailure";
import { failureCode, UNIQUE_VIOLATION } from "@/core/backend/failureCode";
import type { Text } from "@/core/language/text";
import { operatorRefusals, words } from "../texts";
import { useConsoleText } from "../useConsoleText";

/** The panel then shows what the other one did, also in a draft's `conflicts`. */
const SOMEONE_WAS_FASTER = new Set<string | undefined>(["changed_meanwhile", "NO_ROWS", UNIQUE_VIOLATION]);

interface ConsoleAction<Input, Result> {
  /** Throws unless it has done its work. */
  run(input: Input): Promise<Result>;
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

/** A change that an operator makes: run once, reported, and followed by a fresh read of the open panel. */
export function useConsoleAction<Result, Input = void>(action: ConsoleAction<Input, Result>) {
  const t = useConsoleText();
  const { done, doneDetail, failed = words.failed } = action;

  return useExclusiveMutation({
    mutationFn: (input: Input) => action.run(input),
    async onSuccess(result, input) {
      if (done) {
        const description = doneDetail && t(doneDetail(result));
        toast.success(t(typeof done === "function" ? done(result, input) : done), { description });
      }
      await reloadPanel();
      action.onDone?.(result);
    },
    onError(error) {
      const decided = earlierDecisions[failureCode(error) ?? ""];
      if (decided) {
        toast(t(decided));
        return reloadPanel();
      }
      if (SOMEONE_WAS_FASTER.has(failureCode(error))) void reloadPanel();
      const reason = explainFailure(error, { ...operatorRefusals, ...action.refusals });
      if (action.onRefused) action.onRefused(reason, failureCode(error));
      else toast.error(t(failed), { description: reason });
    },
  });
}
