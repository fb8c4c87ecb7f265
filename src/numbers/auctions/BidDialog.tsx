import { useId, useState } from "react";
import { toast } from "sonner";
import { formatUsd, roundToCents } from "@/core/format/usd";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Dialog } from "@/ui/overlays/Dialog";
import { useUserWallet } from "@/wallet/balance/useUserWallet";
import { texts as holdingTexts } from "../holdings/texts";
import type { Auction } from "./api";
import { textRule, texts } from "./texts";
import type { useBid } from "./useBid";

const DEPOSIT_RATE = 0.1;

export const nextMinimumBid = (auction: Auction) =>
  roundToCents(auction.current_price_usd + auction.min_increment_usd);

interface BidDialogProps {
  auction: Auction;
  bid: ReturnType<typeof useBid>;
  onClose: () => void;
}

export function BidDialog({ auction, bid, onClose }: BidDialogProps) {
  const t = useText(textRule);
  const formId = useId();
  const minimum = nextMinimumBid(auction);
  // It does not follow the minimum: a rival's bid would change what is about to be confirmed.
  const [typed, setTyped] = useState(String(minimum));
  const amount = Number(typed);

  // The bid only needs the deposit, and the price is taken from the rest.
  const { wallet } = useUserWallet();
  const available = wallet && roundToCents(wallet.usd_balance - wallet.frozen_usd);
  const cannotPay = available !== null && amount > available && texts.cannotPay(formatUsd(available));

  const submit = () => (amount >= minimum ? bid.mutate(amount) : toast.error(t(texts.tooLow(minimum))));

  return (
    <Dialog
      open
      size="sm"
      title={t(texts.placeBid)}
      onOpenChange={onClose}
      dismissible={!bid.isPending}
      footer={
        <>
          <Button variant="secondary" disabled={bid.isPending} onClick={onClose}>
            {t(texts.cancel)}
          </Button>
          <Button type="submit" form={formId} formNoValidate loading={bid.isPending}>
            {t(bid.isPending ? texts.submitting : texts.confirm)}
          </Button>
        </>
      }
    >
      <Form id={formId} onSubmit={submit}>
        <Field
          label={t(texts.amount)}
          hint={t(texts.minimum(formatUsd(minimum)))}
          error={cannotPay && t(cannotPay)}
        >
          <AmountInput suggests size="lg" prefix="$" value={typed} onValueChange={setTyped} />
        </Field>
        <Card variant="inset" padding="sm">
          <DetailList>
            <Detail label={t(texts.deposit)}>
              {formatUsd(Math.max(auction.deposit_required_usd, amount * DEPOSIT_RATE))}
            </Detail>
          </DetailList>
          <p className="mt-1.5 text-muted text-xs">{t(texts.depositNote)}</p>
          <p className="mt-1.5 text-muted text-xs">{t(holdingTexts.yearlyFee)}</p>
          <p className="mt-1.5 text-warning text-xs">{t(texts.depositLost)}</p>
        </Card>
      </Form>
    </Dialog>
  );
}
