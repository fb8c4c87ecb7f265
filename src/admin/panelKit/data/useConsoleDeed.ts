import type { Deed } from "@/core/deeds/defineDeed";
import { useDeed } from "@/core/deeds/useDeed";
import { type OutcomeWords, useOutcome } from "./useOutcome";

interface ConsoleDeed<Order, Receipt> extends OutcomeWords<Order, Receipt> {
  /** Puts back what was typed, if it turns out after a reload that it was not done. */
  restore?(order: Order): void;
}

/** `useConsoleAction` for what would be there twice if a lost reply had it repeated, such as a new record. */
export function useConsoleDeed<Order, Receipt, Means>(
  deed: Deed<Order, Receipt, Means>,
  { restore, ...action }: ConsoleDeed<Order, Receipt>,
) {
  const { succeed, fail } = useOutcome(action);
  return useDeed(deed, { restore, onDone: succeed, onRefused: ({ error }) => fail(error) });
}
