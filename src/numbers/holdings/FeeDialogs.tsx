import { toast } from "sonner";
import { useAuth } from "@/core/auth/AuthProvider";
import { useDeed } from "@/core/deeds/useDeed";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { explainTrade } from "../listings/refusals";
import { benefitSwap, feeRenewal, type Holdings } from "./api";
import { holdingFeeStatus } from "./holdingFee";
import { texts } from "./texts";

interface FeeDialogProps {
  number: string;
  holdings: Holdings;
  onClose: () => void;
}

export function SwapDialog({ number, holdings: { benefitNumber, swapFee }, onClose }: FeeDialogProps) {
  const t = useText();
  const { refresh } = useAuth();
  const swap = useDeed(benefitSwap(number), {
    onDone() {
      toast.success(t(texts.swapped(formatZumiNumber(number))));
      onClose();
      void refresh();
    },
    onRefused: ({ error, remedy }) =>
      toast.error(t(texts.swapFailed), { description: explainTrade(error), action: remedy }),
  });

  return (
    <ConfirmDialog
      open
      title={t(texts.swapTitle)}
      confirmLabel={t(swap.isPending ? texts.processing : texts.confirmSwap(swapFee))}
      loading={swap.isPending}
      onOpenChange={onClose}
      onConfirm={() => swap.mutate(number)}
    >
      <DetailList>
        <Detail label={t(texts.current)}>
          {benefitNumber ? formatZumiNumber(benefitNumber) : t(texts.noNumber)}
        </Detail>
        <Detail label={t(texts.next)}>{formatZumiNumber(number)}</Detail>
      </DetailList>
      <Alert variant="warning">{t(texts.swapCost(swapFee))}</Alert>
      <p className="text-muted text-xs">{t(texts.swapNote)}</p>
    </ConfirmDialog>
  );
}

export function RenewDialog({ number, holdings, onClose }: FeeDialogProps) {
  const t = useText();
  const renewal = useDeed(feeRenewal(number), {
    onDone({ paid_until }) {
      toast.success(t(texts.renewed(formatZumiNumber(number), paid_until)));
      onClose();
    },
    onRefused: ({ error, remedy }) =>
      toast.error(t(texts.renewFailed), { description: explainTrade(error), action: remedy }),
  });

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
      <Alert variant="warning">{t(texts.renewCost(new Date().getUTCFullYear()))}</Alert>
      <p className="text-muted text-xs">{t(texts.renewNote)}</p>
      {holdingFeeStatus(number, holdings).kind === "frozen" && (
        <p className="text-sm text-success">{t(texts.renewUnfreezes)}</p>
      )}
    </ConfirmDialog>
  );
}
