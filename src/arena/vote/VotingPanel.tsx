/*
 * Takes card details and pays for one vote. The form hands its fields up into state, and a press
 * sends them with the order through requireAuth to pay. The voting prop belongs to the caller and
 * brings back the pending state and the failure text.
 */
import { useState } from "react";
import type { Text } from "@/core/language/text";
import type { CardFields } from "@/platform/cardFields/port";
import { Button } from "@/ui/actions/Button";
import { formatMoney } from "../season/figures";
import { CardForm } from "./CardForm";
import { texts } from "./texts";
import type { PaidVoting } from "./usePaidVote";

export interface VotingPanelProps {
  lang: keyof Text;
  order: Parameters<PaidVoting["pay"]>[0];
  voting: PaidVoting;
  /** The sheet's gate: it lets only an account through. */
  requireAuth(vote: () => void): void;
}

export function VotingPanel({ lang, order, voting, requireAuth }: VotingPanelProps) {
  // Null until the form reports its fields, which keeps the button disabled and gives pay a card
  // to work with.
  const [card, setCard] = useState<CardFields | null>(null);
  const { isPending, failure, pay } = voting;
  // Holds both languages; the button picks one.
  const label = isPending
    ? texts.processing
    : texts.pay[order.voteType](formatMoney(order.price, order.currency));
  return (
    <>
      <CardForm lang={lang} onFields={setCard} />
      <Button
        block
        size="lg"
        disabled={!card}
        loading={isPending}
        onClick={() => card && requireAuth(() => pay(order, { means: card }))}
      >
        {label[lang]}
      </Button>
      {failure && (
        <p role="alert" className="text-center text-danger text-sm">
          {failure}
        </p>
      )}
    </>
  );
}
