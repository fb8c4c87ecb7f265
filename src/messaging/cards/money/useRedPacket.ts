import { useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure, withReason } from "@/core/backend/explainFailure";
import { reloadQueries } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { claimRedPacket, transferQuery } from "./api";
import { claimRefusals, texts } from "./texts";

/** One red packet, followed until it has been claimed or refunded. */
export function useRedPacket(transferId: string, onClaimed: () => void) {
  const t = useText();
  const [claiming, exclusively] = useExclusive();
  const { data: packet, isPending } = useQuery(transferQuery(transferId));
  const reload = () => reloadQueries(transferQuery(transferId).queryKey);

  // A settled packet never changes again, so a long history costs no channels. Whatever happened
  // between the read and the subscription is caught by `onSync`.
  useRealtime(packet?.status === "pending_claim" ? `wt-${transferId}` : null, {
    feeds: [onRows({ table: "wallet_transfers", event: "UPDATE", filter: `id=eq.${transferId}` }, reload)],
    onSync: reload,
  });

  async function claim() {
    if (!packet) return;
    try {
      await claimRedPacket(transferId);
      toast.success(t(texts.claimedAmount(packet.amount)));
      onClaimed();
    } catch (error) {
      toast.error(withReason(t(texts.claimFailed), explainFailure(error, claimRefusals)));
    }
    // A refusal is news too: the packet may have expired, or been opened on another device.
    await reload();
  }

  return { packet, loading: isPending, reload, claiming, claim: () => exclusively(claim) };
}
