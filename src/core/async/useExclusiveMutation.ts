import { type UseMutationOptions, useMutation } from "@tanstack/react-query";
import { useExclusive } from "./useExclusive";

/**
 * `useMutation` for what must not happen twice, such as a payment. A mutation reports that it is
 * pending only on a timer, so a second press can come before its button is disabled.
 */
export function useExclusiveMutation<Data, Input = void>(options: UseMutationOptions<Data, Error, Input>) {
  const { mutateAsync, isSuccess, error, reset } = useMutation(options);
  const [isPending, run] = useExclusive();

  function mutate(input: Input) {
    // A failure is for `onError` to report.
    void run(() => mutateAsync(input).catch(() => {}));
  }
  return { mutate, isPending, isSuccess, error, reset };
}
