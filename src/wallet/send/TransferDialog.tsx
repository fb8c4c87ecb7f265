/*
 * Runs the two steps of sending Quon in one sheet: the order is filled in, then the code issued
 * for it is typed back. The draft is held here and turned into an order on each render;
 * `useTransferSteps` holds the current step, the code and the countdown. Both footer buttons and
 * the form's contents follow from the step. Once a code has been issued, the sheet shows the order
 * stored with that step, which is the one the code belongs to.
 */
import { useQuery } from "@tanstack/react-query";
import { ArrowLeftRight, Gift } from "lucide-react";
import { useId, useState } from "react";
import { toast } from "sonner";
import { typedNumberQuery } from "@/core/identity/findByNumber";
import type { Text } from "@/core/language/text";
import { Button } from "@/ui/actions/Button";
import { Form } from "@/ui/forms/Form";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { useOpeningCount } from "@/ui/overlays/useOpeningCount";
import { exceedsBalance, useUserWallet } from "../balance/useUserWallet";
import type { MoneyOrder } from "../transfer/api";
import { texts as transferTexts } from "../transfer/texts";
import type { TransferMode } from "./api";
import { CodeFields } from "./CodeFields";
import { type OrderDraft, OrderFields } from "./OrderFields";
import { CODE_LENGTH, orderRefusal, recipientLine } from "./rules";
import { modeTexts, texts } from "./texts";
import { useTransferSteps } from "./useTransferSteps";

const MODE_ICONS = {
  transfer: <ArrowLeftRight aria-hidden className="text-accent" />,
  redpacket: <Gift aria-hidden className="text-danger" />,
};

interface TransferDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  mode: TransferMode;
  /**
   * Ignored when the recipient is typed. Otherwise null becomes an empty string in the order,
   * which is no valid number, so the order is refused before it is sent.
   */
  toZumiNumber: string | null;
  /**
   * For display only; the order itself carries just the number.
   */
  toDisplayName?: string;
  /**
   * Chooses between Chinese and English for the texts of the dialog, in place of the app's own
   * language setting.
   */
  isCn: boolean;
  /** The user types the recipient's number, instead of the caller giving it. */
  requireRecipientInput?: boolean;
  /** The chat in which the recipient gets a card. */
  chatId?: string;
}

/** Sends a transfer or a red packet, once the user has typed back a code from the server. */
export function TransferDialog(props: TransferDialogProps) {
  // Each opening has its own count and so its own key, which makes React mount a new sheet: no
  // draft or code is left over from the time before. Nothing is mounted until the first opening,
  // and after closing the sheet stays mounted with `open` false.
  const opening = useOpeningCount(props.open);
  return opening > 0 && <TransferSheet key={opening} {...props} />;
}

function TransferSheet({
  open,
  onOpenChange,
  mode,
  toZumiNumber,
  toDisplayName,
  isCn,
  requireRecipientInput = false,
  chatId,
}: TransferDialogProps) {
  const t = (text: Text) => (isCn ? text.zh : text.en);
  // The submit button sits in the footer, outside the form, and this id ties it to the form. The
  // button and the Enter key thus run the same action.
  const formId = useId();
  const wallet = useUserWallet();
  // Lives above the switch between the steps, so a user who goes back to re-enter finds the fields
  // still filled.
  const [draft, setDraft] = useState<OrderDraft>({ recipient: "", amount: "", message: "" });
  // The hook is given a way to close the sheet, as it has no hold on `open` itself.
  const { step, busy, ...steps } = useTransferSteps(mode, t, () => onOpenChange(false));

  // An empty amount becomes 0, which keeps the Next button disabled, and a message of nothing but
  // spaces becomes null.
  const order: MoneyOrder = {
    toZumiNumber: requireRecipientInput ? draft.recipient : (toZumiNumber ?? ""),
    amount: Number(draft.amount),
    message: draft.message.trim() || null,
    chatId,
  };

  // Without it the number alone says who is paid.
  const typedName = useQuery(typedNumberQuery(draft.recipient)).data?.display_name || undefined;

  // The local check spares the server an order that is bound to fail and gives the reason at once.
  function prepare() {
    const refusal = orderRefusal(order, wallet, requireRecipientInput);
    if (refusal) toast.error(t(refusal));
    else steps.prepare(order);
  }

  // One place decides what the two buttons say and do, so label, action and readiness cannot
  // belong to different steps. A code must be complete and still have time left; the exception is
  // an unknown outcome, where six characters can be confirmed even at 0 seconds.
  const actions =
    step.name === "input"
      ? {
          back: { label: texts.cancel, run: () => onOpenChange(false) },
          next: { label: texts.next, run: prepare },
          ready: order.amount > 0 && !exceedsBalance(order.amount, wallet),
        }
      : {
          back: { label: texts.back, run: steps.reEnter },
          next: { label: texts.confirm, run: steps.confirm },
          ready: steps.code.length === CODE_LENGTH && (steps.secondsLeft > 0 || steps.outcomeUnknown),
        };
  // A typed recipient is named only in the second step, with the number taken from the stored
  // order. The name is looked up by the draft, which cannot change meanwhile, since its fields are
  // not shown in that step.
  const typedLine = step.name === "token" && recipientLine(step.order.toZumiNumber, typedName);
  const recipient = requireRecipientInput ? typedLine : recipientLine(toZumiNumber, toDisplayName);

  // The sheet cannot be dismissed while a request is running, and the secondary button is disabled
  // for the same time.
  return (
    <BottomSheet
      open={open}
      onOpenChange={onOpenChange}
      dismissible={!busy}
      title={
        <>
          {MODE_ICONS[mode]}
          {t(modeTexts[mode].title)}
        </>
      }
      description={
        <>
          {t(modeTexts[mode].description)}
          {recipient && <p className="mt-2 font-medium text-fg">{recipient}</p>}
          {step.name === "token" && (
            <p className="mt-2 text-fg text-headline tabular-nums">{step.order.amount} Quon</p>
          )}
          {step.name === "token" && mode === "transfer" && <p>{t(transferTexts.isFinal)}</p>}
        </>
      }
      footer={
        <>
          <Button variant="secondary" disabled={busy} onClick={actions.back.run}>
            {t(actions.back.label)}
          </Button>
          <Button
            type="submit"
            form={formId}
            variant={mode === "redpacket" ? "danger" : "primary"}
            loading={busy}
            disabled={!actions.ready}
          >
            {t(actions.next.label)}
          </Button>
        </>
      }
    >
      <Form id={formId} onSubmit={actions.next.run}>
        {step.name === "input" ? (
          <OrderFields
            t={t}
            mode={mode}
            asksForRecipient={requireRecipientInput}
            wallet={wallet}
            draft={draft}
            onChange={setDraft}
          />
        ) : (
          <CodeFields
            t={t}
            issuedCode={step.token}
            secondsLeft={steps.secondsLeft}
            value={steps.code}
            onChange={steps.setCode}
          />
        )}
      </Form>
    </BottomSheet>
  );
}
