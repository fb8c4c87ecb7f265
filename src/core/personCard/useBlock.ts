import { useMutation, useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { explainFailure } from "../backend/explainFailure";
import { queryClient } from "../backend/queryClient";
import { useText } from "../language/useText";
import { type BlockTarget, blockedQuery, setBlocked } from "./api";
import { textRule, texts } from "./texts";

/** Time to see that the wrong person is gone. */
const UNDO_MS = 20_000;

/** Whether the user has blocked somebody, and the way to change that. */
export function useBlock(target: BlockTarget) {
  const t = useText(textRule);
  const status = useQuery(blockedQuery(target));
  const change = useMutation({
    mutationFn: (blocked: boolean) => setBlocked(target, blocked),
    onSuccess({ blocked }) {
      queryClient.setQueryData(blockedQuery(target).queryKey, blocked);
      if (!blocked) return toast.success(t(texts.unblocked));
      // Whoever is put out of a meeting takes their card along, and a guest is found nowhere else.
      const undo = {
        duration: UNDO_MS,
        action: { label: t(texts.undo), onClick: () => change.mutate(false) },
      };
      toast.success(t(texts.blocked), "seat" in target ? undo : undefined);
    },
    onError: (error) => toast.error(explainFailure(error)),
  });
  return { status, isPending: change.isPending, setBlocked: change.mutate };
}
