import { useState } from "react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import type { Text } from "@/core/language/text";
import type { CardFields } from "@/platform/cardFields/port";
import { Button } from "@/ui/actions/Button";
import { reloadSeason } from "../season/api";
import { formatMoney } from "../season/figures";
import { buyVote, type LuckyResult, type VoteOrder } from "./buyVote";
import { CardForm } from "./CardForm";
import { texts, voteRefusals } from "./texts";

const SEASON_MOVED_ON = ["price_changed", "not_on_sale", "contest_ended"];

interface VotingPanelProps {
  lang: keyof Text;
  order: VoteOrder;
  currency: string;
  busy: boolean;
  /** The sheet's gate: it runs one vote at a time, and only for an account. */
  requireAuth(vote: () => Promise<void>): void;
  onSuccess(luckyResult?: LuckyResult): void;
}

export function VotingPanel({ lang, order, currency, busy, requireAuth, onSuccess }: VotingPanelProps) {
  const [card, setCard] = useState<CardFields | null>(null);
  const [failure, setFailure] = useState<{ reason: string; code: string } | null>(null);
  const [charged, setCharged] = useState(false);

  async function pay() {
    setFailure(null);
    try {
      onSuccess(await buyVote(order, card, () => setCharged(true)));
    } catch (error) {
      const description = explainFailure(error, voteRefusals);
      const code = failureCode(error) ?? "";
      setFailure({ reason: description, code });
      toast.error(texts.paymentFailed[lang], { description });
      if (SEASON_MOVED_ON.includes(code)) await reloadSeason();
    }
  }

  return (
    <>
      <CardForm lang={lang} onFields={setCard} />
      <Button block size="lg" disabled={!card} loading={busy} onClick={() => requireAuth(pay)}>
        {(busy ? texts.processing : texts.pay[order.voteType](formatMoney(order.price, currency)))[lang]}
      </Button>
      {failure && (
        <p role="alert" className="text-center text-danger text-sm">
          {failure.reason}
          {charged && (
            <span className="mt-1 block text-muted">
              {texts[failure.code === "contestant_not_found" ? "refundFollows" : "finishLater"][lang]}
            </span>
          )}
        </p>
      )}
    </>
  );
}
