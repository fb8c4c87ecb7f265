import { useMutation, useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { explainFailure } from "../backend/explainFailure";
import { queryClient } from "../backend/queryClient";
import { useText } from "../language/useText";
import { type BlockTarget, blockedQuery, setBlocked } from "./api";
import { textRule, texts } from "./texts";

/** Whether the user has blocked somebody, and the way to change that. */
export function useBlock(target: BlockTarget) {
  const t = useText(textRule);
  const status = useQuery(blockedQuery(target));
  const change = useMutation({
    mutationFn: (blocked: boolean) => setBlocked(target, blocked),
    onSuccess({ blocked }) {
      queryClient.setQueryData(blockedQuery(target).queryKey, blocked);
      toast.success(t(blocked ? texts.blocked : texts.unblocked));
    },
    onError: (error) => toast.error(explainFailure(error)),
  });
  return { status, isPending: change.isPending, setBlocked: change.mutate };
}
