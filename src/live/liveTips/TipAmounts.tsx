import { formatQuon } from "@/core/format/quon";
import { Button } from "@/ui/actions/Button";
import { Spinner } from "@/ui/frame/Spinner";
import { useUserWallet } from "@/wallet/balance/useUserWallet";
import { TopUpLink } from "@/wallet/topup/TopUpLink";
import { TIP_AMOUNTS } from "./api";

interface TipAmountsProps {
  balanceLabel: string;
  sending: number | null;
  /** An amount that may have been paid already, and so can be pressed again whatever the balance. */
  unanswered: number | null;
  onChoose(amount: number): void;
}

export function TipAmounts({ balanceLabel, sending, unanswered, onChoose }: TipAmountsProps) {
  const { quonBalance, isLoading, error } = useUserWallet();
  const isKnown = !isLoading && !error;
  return (
    <>
      <div className="grid grid-cols-3 gap-2">
        {TIP_AMOUNTS.map((amount) => {
          const isTooMuch = isKnown && amount > quonBalance && amount !== unanswered;
          return (
            <Button
              key={amount}
              variant={isTooMuch ? "outline" : "soft"}
              disabled={isTooMuch || sending !== null}
              className="h-20"
              onClick={() => onChoose(amount)}
            >
              <span className="flex flex-col items-center">
                {sending === amount ? (
                  <Spinner />
                ) : (
                  <span className="text-headline tabular-nums">{amount}</span>
                )}
                <span className="font-normal text-xs">Quon</span>
              </span>
            </Button>
          );
        })}
      </div>
      <p className="flex items-center justify-center gap-3 text-muted text-sm tabular-nums">
        {balanceLabel}
        {isKnown ? `${formatQuon(quonBalance, "price")} Quon` : "—"}
        <TopUpLink />
      </p>
    </>
  );
}
