import { toast } from "sonner";
import { useDeed } from "@/core/deeds/useDeed";
import { useText } from "@/core/language/useText";
import { reloadNumbers } from "../listings/api";
import { explainTrade } from "../listings/refusals";
import { numberBid } from "./api";
import { textRule, texts } from "./texts";

/** It belongs to the auction's page, which tells after a reload what became of a bid without a reply. */
export function useBid(auctionId: string, onPlaced: () => void) {
  const t = useText(textRule);
  return useDeed(numberBid(auctionId), {
    onDone() {
      toast.success(t(texts.placed));
      onPlaced();
    },
    onRefused({ error, remedy }) {
      toast.error(t(texts.failed), { description: explainTrade(error), action: remedy });
      return reloadNumbers();
    },
  });
}
