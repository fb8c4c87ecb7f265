/*
 * Runs the paid vote for the voting screens and keeps its last failure. A finished vote goes to
 * onCast or into a toast, and a refusal goes into both the failure state and a toast.
 */
import { useState } from "react";
import { toast } from "sonner";
import { useDeed } from "@/core/deeds/useDeed";
import type { Text } from "@/core/language/text";
import { reloadSeason } from "../season/api";
import { type LuckyTicket, paidVote } from "./api";
import { texts, voteRefusals } from "./texts";

/**
 * After these refusals the season on screen is out of date, so it is loaded again before the next
 * try.
 */
const SEASON_MOVED_ON = ["price_changed", "not_on_sale", "contest_ended"];

/** Tells on the arena's page, or else in the next sheet, what became of a paid vote whose reply was lost. */
export function usePaidVote(
  lang: keyof Text,
  { contestantId, onCast }: { contestantId?: string; onCast?(ticket: LuckyTicket | null): void } = {},
) {
  const [failure, setFailure] = useState<string | null>(null);
  const { mutate, isPending } = useDeed(paidVote(), {
    refusals: voteRefusals,
    // The finished order may be for another contestant, so onCast runs only on a match.
    onDone(ticket, order) {
      if (onCast && order.contestantId === contestantId) onCast(ticket);
      else toast.success(texts.counted(order.contestantName)[lang]);
    },
    onRefused({ reason, code = "" }) {
      setFailure(reason);
      toast.error(texts.paymentFailed[lang], { description: reason });
      if (SEASON_MOVED_ON.includes(code)) return reloadSeason();
    },
  });

  return {
    isPending,
    failure,
    // Clears the old failure first, so it does not stand beside a new try.
    pay(...press: Parameters<typeof mutate>) {
      setFailure(null);
      mutate(...press);
    },
  };
}

export type PaidVoting = ReturnType<typeof usePaidVote>;
