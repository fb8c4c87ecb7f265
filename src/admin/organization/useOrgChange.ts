import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { reloadMyOrganizations } from "@/core/identity/useMyOrganizations";
import type { Text } from "@/core/language/text";
import { useConsoleText } from "../panelKit/useConsoleText";
import { refusals } from "./texts";

/** One of the owner's changes: run once and reported, after which `onDone` moves the screen on. */
export function useOrgChange(run: () => Promise<unknown>, done: Text, onDone: () => unknown) {
  const t = useConsoleText();
  return useExclusiveMutation<unknown, void>({
    mutationFn: run,
    onError: (error) => toast.error(explainFailure(error, refusals)),
    async onSuccess() {
      toast.success(t(done));
      await Promise.all([reloadMyOrganizations(), onDone()]);
    },
  });
}
