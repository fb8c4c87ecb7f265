import { toast } from "sonner";
import { useDeed } from "@/core/deeds/useDeed";
import type { Text } from "@/core/language/text";
import { liveTip } from "./api";
import { texts, tipRefusals } from "./texts";

/** A room that has ended tells of a tip whose reply was lost, too. */
export const useTip = (lang: keyof Text) =>
  useDeed(liveTip(), {
    refusals: tipRefusals,
    onDone: (_receipt, { amount, hostName }) => toast.success(texts.tipped(amount, hostName)[lang]),
    onRefused({ reason, code, remedy }) {
      if (code === "insufficient_quon") toast.error(texts.insufficient[lang], { action: remedy });
      else toast.error((code === "RATE_LIMITED" ? texts.tryAgain : texts.refused(reason))[lang]);
    },
  });
