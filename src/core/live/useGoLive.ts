import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useExclusiveMutation } from "../async/useExclusiveMutation";
import { useAuthReady } from "../auth/session";
import { useAskToSignIn } from "../auth/useAskToSignIn";
import { explainFailure } from "../backend/explainFailure";
import { createLiveRoom, type LiveRoomPlan } from "./api";
import { liveRoomPath } from "./liveRoom";

/**
 * What every form that starts a broadcast does: creates the room, reports a failure, and opens the room as its
 * host. `onCreated` is awaited before the page changes, and must not reject.
 */
export function useGoLive(onCreated?: (roomId: string) => unknown) {
  const navigate = useNavigate();
  const askToSignIn = useAskToSignIn();
  const { accountId } = useAuthReady();

  const creation = useExclusiveMutation({
    mutationFn: ({ hostId, plan }: { hostId: string; plan: LiveRoomPlan }) => createLiveRoom(hostId, plan),
    async onSuccess(roomId) {
      await onCreated?.(roomId);
      await navigate(`${liveRoomPath(roomId)}?role=host`);
    },
    onError: (error) => toast.error("开播失败", { description: explainFailure(error) }),
  });

  function goLive(plan: LiveRoomPlan) {
    if (accountId) creation.mutate({ hostId: accountId, plan });
    else askToSignIn("请先登录");
  }

  return { goLive, isCreating: creation.isPending };
}
