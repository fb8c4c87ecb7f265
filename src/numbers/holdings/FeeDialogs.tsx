import { serverNow } from "@/core/async/serverClock";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import type { Holdings } from "./api";
import { holdingFeeStatus } from "./holdingFee";
import { texts } from "./texts";
import type { FeeDeeds } from "./useFeeDeeds";

interface FeeDialogProps {
  number: string;
  holdings: Holdings;
  onClose: () => void;
}

export function SwapDialog({ number, holdings, swap, onClose }: FeeDialogProps & Pick<FeeDeeds, "swap">) {
  const { benefitNumber, paidForBenefitNumber: paid, swapFee } = holdings;
  const t = useText();
  return (
    <ConfirmDialog
      open
      title={t(texts.swapTitle)}
      confirmLabel={t(swap.isPending ? texts.processing : texts.confirmSwap(swapFee))}
      loading={swap.isPending}
      onOpenChange={onClose}
      onConfirm={() => swap.mutate({ old: benefitNumber, number, fee: swapFee })}
    >
      <DetailList>
        <Detail label={t(texts.current)}>
          {benefitNumber ? formatZumiNumber(benefitNumber) : t(texts.noNumber)}
        </Detail>
        <Detail label={t(texts.next)}>{formatZumiNumber(number)}</Detail>
      </DetailList>
      <Alert variant="warning">
        {t(texts.swapCost(swapFee))} {paid > 0 && t(texts.givenUp(formatUsd(paid)))}
      </Alert>
      <p className="text-muted text-xs">
        {t(texts.swapNote)} {benefitNumber && t(texts.linksStay)}
      </p>
    </ConfirmDialog>
  );
}

export function RenewDialog({
  number,
  holdings,
  renewal,
  onClose,
}: FeeDialogProps & Pick<FeeDeeds, "renewal">) {
  const t = useText();
  return (
    <ConfirmDialog
      open
      title={t(texts.renewTitle)}
      confirmLabel={t(renewal.isPending ? texts.processing : texts.confirmRenewal)}
      loading={renewal.isPending}
      onOpenChange={onClose}
      onConfirm={() => renewal.mutate(number)}
    >
      <DetailList>
        <Detail label={t(texts.number)}>{formatZumiNumber(number)}</Detail>
      </DetailList>
      <Alert variant="warning">{t(texts.renewCost(new Date(serverNow()).getUTCFullYear()))}</Alert>
      <p className="text-muted text-xs">{t(texts.yearlyFee)}</p>
      {holdingFeeStatus(number, holdings).kind === "frozen" && (
        <p className="text-sm text-success">{t(texts.renewUnfreezes)}</p>
      )}
    </ConfirmDialog>
  );
}
