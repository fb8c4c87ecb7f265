/*
 * Lets the user move Quon from the main wallet to the assistant's. Chips and the field write to
 * the same typed string, and the amount, the selected chip and the balance check are worked out
 * from it on each render. Submitting hands the amount to the `aiTopUp` deed. A refusal shows a
 * toast and leaves the sheet open with its amount, while success empties the field and closes it.
 */
import { Sparkles } from "lucide-react";
import { useId, useState } from "react";
import { toast } from "sonner";
import * as z from "zod/mini";
import { withReason } from "@/core/backend/explainFailure";
import { useAdminConfig } from "@/core/config/useAdminConfig";
import { useDeed } from "@/core/deeds/useDeed";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Chip } from "@/ui/actions/Chip";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { AvailableBalance } from "../balance/AvailableBalance";
import { exceedsBalance, useUserWallet } from "../balance/useUserWallet";
import { aiTopUp } from "./api";
import { refusals, textRule, AI_TOPUP_TEXTS as texts } from "./texts";

/**
 * Four amounts fill one row of the chip grid. A longer list from the configuration would wrap.
 */
const AI_TOPUP_QUICK_AMOUNTS = [10, 50, 100, 200];
const amountList = z.array(z.number());

interface AIWalletTopUpDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

/** The one way to fund the assistant's wallet: from the user's main wallet. */
export function AIWalletTopUpDialog({ open, onOpenChange }: AIWalletTopUpDialogProps) {
  const t = useText(textRule);
  const formId = useId();
  const wallet = useUserWallet();
  const quickAmounts = useAdminConfig("myai.topup.quick_amounts", AI_TOPUP_QUICK_AMOUNTS, amountList).value;
  const [typed, setTyped] = useState("");
  // An empty field counts as 0, which disables the confirm button.
  const amount = Number(typed);

  const topUp = useDeed(aiTopUp(), {
    refusals,
    onRefused: ({ reason, remedy }) => toast.error(withReason(t(texts.fail), reason), { action: remedy }),
    // `sent` is the amount that was carried out, so the toast does not depend on what the field
    // holds by now.
    onDone(_reply, sent) {
      toast.success(t(texts.success(sent)));
      // The typed amount is state of this component, not of the sheet. Without this it could still
      // stand there at the next opening.
      setTyped("");
      onOpenChange(false);
    },
  });
  const busy = topUp.isPending;
  // While the outcome of a top-up is unknown, the balance does not hold the button back: that
  // top-up may have lowered it already, and the same amount has to be sendable again.
  const overBalance = exceedsBalance(amount, wallet) && !topUp.outcomeUnknown;

  function submit() {
    // The button is disabled at exactly 0, not below it, so a negative number is turned away here.
    if (amount <= 0) toast.error(t(texts.invalidAmount));
    else if (overBalance) toast.error(t(texts.overBalance));
    else topUp.mutate(amount);
  }

  return (
    <BottomSheet
      open={open}
      onOpenChange={onOpenChange}
      dismissible={!busy}
      title={
        <>
          <Sparkles aria-hidden className="text-accent" />
          {t(texts.title)}
        </>
      }
      description={t(texts.desc)}
      footer={
        <>
          <Button variant="secondary" disabled={busy} onClick={() => onOpenChange(false)}>
            {t(texts.cancel)}
          </Button>
          <Button type="submit" form={formId} loading={busy} disabled={amount === 0 || overBalance}>
            {t(texts.confirm)}
          </Button>
        </>
      }
    >
      <Form id={formId} onSubmit={submit}>
        <AvailableBalance label={t(texts.mainAvail)} wallet={wallet} />
        <Field label={t(texts.amount)} error={overBalance && !busy && t(texts.overBalance)}>
          <div className="mb-1.5 grid grid-cols-4 gap-2">
            {quickAmounts.map((quick) => (
              <Chip
                key={quick}
                selected={quick === amount}
                disabled={busy || exceedsBalance(quick, wallet)}
                className="tabular-nums"
                onClick={() => setTyped(String(quick))}
              >
                {quick}
              </Chip>
            ))}
          </div>
          <AmountInput
            suggests
            size="lg"
            inputMode="numeric"
            suffix="Quon"
            placeholder={t(texts.placeholder)}
            readOnly={busy}
            value={typed}
            onValueChange={setTyped}
          />
        </Field>
        <p className="text-muted text-xs">{t(texts.wayBack)}</p>
      </Form>
    </BottomSheet>
  );
}
