import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { reloadMyOrganizations } from "@/core/identity/useMyOrganizations";
import type { Text } from "@/core/language/text";
import { useConsoleText } from "../panelKit/useConsoleText";
import { reloadOrganization } from "./api";
import { refusals } from "./texts";

/** A change of an organisation: run once and reported, after which `onDone` moves the screen on. */
export function useOrgChange<Order = void>(
  run: (order: Order) => Promise<unknown>,
  done: Text,
  onDone: () => unknown,
) {
  const t = useConsoleText();
  return useExclusiveMutation<unknown, Order>({
    mutationFn: run,
    onError(error) {
      toast.error(explainFailure(error, refusals));
      // Someone else may have changed the page, or a change was stored whose reply was lost.
      void reloadOrganization();
    },
    async onSuccess() {
      toast.success(t(done));
      await Promise.all([reloadMyOrganizations(), onDone()]);
    },
  });
}
