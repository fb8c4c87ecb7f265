/*
 * Sends Quon from the signed-in user to an account found by its number. The address may fill in
 * the number and the amount, but the recipient still has to be verified before the button is
 * enabled. On submit the page builds an order from the verified account, the amount and the note,
 * and gives it to the `transfer` deed together with both account ids. After success it replaces
 * itself with the wallet in the history.
 */
import { ArrowLeftRight } from "lucide-react";
import { useId, useState } from "react";
import { useSearchParams } from "react-router";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { useAdminConfigValues } from "@/core/config/useAdminConfig";
import { useDeed } from "@/core/deeds/useDeed";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Textarea } from "@/ui/forms/Textarea";
import { Page } from "@/ui/frame/Page";
import { useNavigate } from "@/ui/frame/useNavigate";
import { lengthOf } from "../../../supabase/functions/_shared/catalogues/lengthOf";
import { QuonFigure } from "../balance/QuonFigure";
import { useQuonPrice } from "../balance/useQuonPrice";
import { useUserWallet } from "../balance/useUserWallet";
import { transfer } from "./api";
import { RecipientCard } from "./RecipientCard";
import { texts, transferRefusals } from "./texts";
import { useRecipient } from "./useRecipient";

/**
 * Both the counter and the field's own limit use this number.
 */
const MAX_NOTE_LENGTH = 100;
/**
 * The keys are the names of the configured values. Here the limits only fill the amount's hint:
 * `submit` does not compare against them, and a transfer above one comes back as a refusal.
 */
const DEFAULT_LIMITS = { "wallet.transfer.single_limit": 1000, "wallet.transfer.daily_limit": 5000 };

export default function WalletTransferPage() {
  const t = useText();
  const formId = useId();
  const askToSignIn = useAskToSignIn();
  const navigate = useNavigate();
  // Null without an account. The form can still be filled in then, and `submit` asks the user to
  // sign in.
  const userId = useAuthReady().accountId;
  const wallet = useUserWallet();
  const quonPrice = useQuonPrice();
  const { values: limits } = useAdminConfigValues(DEFAULT_LIMITS);
  // What My AI was told. The user still verifies whose number it is.
  const [told] = useSearchParams();
  // Goes through the same reduction to digits as typing does. It only fills the field and starts
  // no look-up.
  const recipient = useRecipient(userId, told.get("to") ?? "");
  // Read once, on the first render, so later typing is not overwritten. "25" fills in 25, while a
  // missing amount, "abc" or "-5" fails the comparison and leaves the field empty.
  const [typedAmount, setTypedAmount] = useState(() => {
    const sum = Number(told.get("amount"));
    return sum > 0 ? String(sum) : "";
  });
  const [note, setNote] = useState("");
  // An empty field becomes 0, so the hint then shows the price of 0 Quon.
  const amount = Number(typedAmount);

  const sending = useDeed(transfer(), {
    refusals: transferRefusals,
    // The figures come from the order that was sent, not from the form. Without a display name the
    // toast names the number.
    onDone: (_id, { amount, toZumiNumber, verified }) =>
      toast.success(t(texts.success(amount, verified?.to.display_name || toZumiNumber))),
  });

  // The checks run from recipient to amount to sign-in, and the first that fails is the only one
  // reported. Someone who is signed out is therefore asked to sign in only when the order is
  // otherwise complete.
  function submit() {
    const to = recipient.verified;
    if (!to) toast.error(t(texts.verifyFirst));
    else if (amount <= 0) toast.error(t(texts.invalidAmount));
    else if (!userId) askToSignIn(t(texts.notLogged));
    else {
      // The number is taken from the account that was found, not from the field. A note of nothing
      // but spaces becomes null.
      const order = { toZumiNumber: to.zumi_number, amount, message: note.trim() || null };
      // With `verified` the deed pays the found account by its id and needs no code. Without it,
      // `transfer` would take the road of a code, and this page has none to give.
      sending.mutate(
        { ...order, verified: { from: userId, to } },
        // A step back would show the form filled in again, as if nothing had been sent.
        { onSuccess: () => navigate("/home/wallet", { replace: true }) },
      );
    }
  }

  return (
    <Page
      title={t(texts.title)}
      backFallback="/home/wallet"
      footer={
        <Button
          type="submit"
          form={formId}
          size="lg"
          icon={ArrowLeftRight}
          // It stays pressed until the wallet has opened: a second press would be a second transfer.
          loading={sending.isPending || sending.isSuccess}
          disabled={!recipient.verified || typedAmount === ""}
        >
          {t(texts.submit)}
        </Button>
      }
    >
      <Card variant="accent" className="flex flex-wrap items-baseline justify-between gap-x-3">
        <h2 className="text-muted text-sm">{t(texts.balance)}</h2>
        <QuonFigure
          figure={formatQuon(wallet.quonBalance, "exact")}
          source={wallet}
          className="text-headline"
        />
      </Card>
      <Form id={formId} onSubmit={submit}>
        <RecipientCard recipient={recipient} />
        <Card>
          <Field
            label={t(texts.amountLabel)}
            hint={t(
              texts.amountHint(
                formatQuon(quonPrice.inYuan(amount)),
                limits["wallet.transfer.single_limit"],
                limits["wallet.transfer.daily_limit"],
              ),
            )}
          >
            <AmountInput
              size="lg"
              placeholder="0.00"
              suffix="Quon"
              value={typedAmount}
              onValueChange={setTypedAmount}
            />
          </Field>
        </Card>
        <Card>
          <Field label={t(texts.noteLabel)} aside={`${lengthOf(note)}/${MAX_NOTE_LENGTH}`}>
            <Textarea
              rows={3}
              maxLength={MAX_NOTE_LENGTH}
              value={note}
              onChange={(event) => setNote(event.target.value)}
            />
          </Field>
        </Card>
        <p className="text-muted text-xs">{t(texts.isFinal)}</p>
      </Form>
    </Page>
  );
}
