import { useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { withReason } from "@/core/backend/explainFailure";
import { reloadQueries } from "@/core/backend/queryClient";
import { useDeed } from "@/core/deeds/useDeed";
import { useText } from "@/core/language/useText";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { packetOpening, transferQuery } from "./api";
import { claimRefusals, texts } from "./texts";

/** One red packet, followed until it has been claimed or refunded. */
export function useRedPacket(transferId: string, onClaimed: () => void) {
  const t = useText();
  const { data: packet, isPending } = useQuery(transferQuery(transferId));
  const reload = () => reloadQueries(transferQuery(transferId).queryKey);

  // A settled packet never changes again, so a long history costs no channels. Whatever happened
  // between the read and the subscription is caught by `onSync`.
  useRealtime(packet?.status === "pending_claim" ? `wt-${transferId}` : null, {
    feeds: [onRows({ table: "wallet_transfers", event: "UPDATE", filter: `id=eq.${transferId}` }, reload)],
    onSync: reload,
  });

  const opening = useDeed(packetOpening(transferId), {
    refusals: claimRefusals,
    onDone(_reply, amount) {
      toast.success(t(texts.claimedAmount(amount)));
      onClaimed();
    },
    onRefused({ reason }) {
      toast.error(withReason(t(texts.claimFailed), reason));
      // It is news too: the packet may have expired.
      void reload();
    },
  });

  return {
    packet,
    loading: isPending,
    reload,
    claiming: opening.isPending,
    claim: () => packet && opening.mutate(packet.amount),
  };
}
