import { toast } from "sonner";
import { adminFailure, adminRefusals } from "@/core/admin/adminFailure";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure, withReason } from "@/core/backend/explainFailure";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { reloadSeason } from "../../season/api";
import { useSeasonDraft } from "./ConfigFields";
import { saveRefusals } from "./texts";

export function useSeasonSave(savedText: Text, write: () => Promise<unknown>) {
  const t = useText();
  const { saved, canSend } = useSeasonDraft();
  const save = useExclusiveMutation({
    mutationFn: write,
    async onError(error) {
      const reason = explainFailure(await adminFailure(error), { ...adminRefusals, ...saveRefusals });
      toast.error(withReason("Save failed", reason));
    },
    onSuccess: () => toast.success(t(savedText)),
    async onSettled(_, error) {
      await reloadSeason();
      if (!error) saved();
    },
  });
  return { ...save, mutate: () => canSend() && save.mutate() };
}
