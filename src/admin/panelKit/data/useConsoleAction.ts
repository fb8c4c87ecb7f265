import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { type OutcomeWords, useOutcome } from "./useOutcome";

interface ConsoleAction<Input, Result> extends OutcomeWords<Input, Result> {
  /** Throws unless it has done its work. */
  run(input: Input): Promise<Result>;
}

/** A change that an operator may repeat without harm: run once, reported, and followed by a fresh read of the panel. */
export function useConsoleAction<Result, Input = void>(action: ConsoleAction<Input, Result>) {
  const { succeed, fail } = useOutcome(action);
  return useExclusiveMutation({
    mutationFn: (input: Input) => action.run(input),
    onSuccess: succeed,
    onError: fail,
  });
}
