import { toast } from "sonner";
import { useAuth } from "@/core/auth/AuthProvider";
import { useDeed } from "@/core/deeds/useDeed";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { reloadNumbers } from "../listings/api";
import { explainTrade } from "../listings/refusals";
import { benefitSwap, feeRenewal } from "./api";
import { texts } from "./texts";

/** They belong to the page: after their success a number no longer offers them. */
export function useFeeDeeds(onDone: () => void) {
  const t = useText();
  const { refresh } = useAuth();

  const swap = useDeed(benefitSwap(), {
    onDone(_, { number }) {
      toast.success(t(texts.swapped(formatZumiNumber(number))));
      onDone();
      void refresh();
    },
    onRefused({ error, remedy }) {
      toast.error(t(texts.swapFailed), { description: explainTrade(error), action: remedy });
      return reloadNumbers();
    },
  });

  const renewal = useDeed(feeRenewal(), {
    onDone({ paid_until }, number) {
      toast.success(t(texts.renewed(formatZumiNumber(number), paid_until)));
      onDone();
    },
    onRefused: ({ error, remedy }) =>
      toast.error(t(texts.renewFailed), { description: explainTrade(error), action: remedy }),
  });

  return { swap, renewal };
}

export type FeeDeeds = ReturnType<typeof useFeeDeeds>;
