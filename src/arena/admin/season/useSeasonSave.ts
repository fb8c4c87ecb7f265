import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure, withReason } from "@/core/backend/explainFailure";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { reloadSeason } from "../../season/api";
import { saveRefusals } from "./texts";

export function useSeasonSave(savedText: Text, write: () => Promise<unknown>) {
  const t = useText();
  return useExclusiveMutation({
    mutationFn: write,
    onError: (error) => toast.error(withReason("Save failed", explainFailure(error, saveRefusals))),
    onSuccess: () => {
      toast.success(t(savedText));
      return reloadSeason();
    },
  });
}
