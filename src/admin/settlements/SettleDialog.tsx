import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { reloadPanel } from "@/core/admin/consoleQuery";
import { untilTapsEnd } from "@/core/deeds/untilTapsEnd";
import { useDeed } from "@/core/deeds/useDeed";
import { useDraft } from "@/core/editing/useDraft";
import { formatQuon } from "@/core/format/quon";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { NumberInput } from "@/ui/forms/NumberInput";
import { Select } from "@/ui/forms/Select";
import { Textarea } from "@/ui/forms/Textarea";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { confirm } from "@/ui/overlays/confirm";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { plainOptions, useOptions } from "../panelKit/controls/useOptions";
import { operatorRefusals } from "../panelKit/texts";
import {
  type EarlierSettlement,
  payout,
  type Recipient,
  readEarlierSettlement,
  recipientsQuery,
} from "./api";
import { fiatOf, SETTLEMENT_FORM_DEFAULTS, SETTLEMENT_RATES, settlementMistake } from "./settlement";
import { METHOD_LABELS, ROLE_LABELS, refusals, texts } from "./texts";

export function SettleDialog({ recipient, onClose }: { recipient: Recipient; onClose(): void }) {
  const t = useText();
  const date = useFormatDate();
  const optionsOf = useOptions("zhOnly");
  const { draft, edit } = useDraft({ ...SETTLEMENT_FORM_DEFAULTS, amount: recipient.balance });
  const [newest, setNewest] = useState<EarlierSettlement | undefined>(recipient.newest);
  // The list may be hours old, and the operator pays in their bank's tab.
  const { data: disputed = recipient.disputed } = useQuery({
    ...recipientsQuery(recipient.number),
    select: ({ recipients }) => recipients.find(({ userId }) => userId === recipient.userId)?.disputed,
    refetchOnWindowFocus: true,
  });
  const settle = useDeed(payout(), {
    concerns: ({ recipientId }) => recipientId === recipient.userId,
    refusals: { ...operatorRefusals, ...refusals },
    onRefused({ reason, code, error }) {
      const earlier = readEarlierSettlement(error);
      if (earlier) void askWhetherAgain(earlier, code === "reference_used");
      else toast.error(reason);
    },
    async onDone() {
      toast.success(t(texts.recorded));
      await reloadPanel();
      onClose();
    },
  });
  const fiat = fiatOf(draft);

  function submit() {
    const mistake = settlementMistake(draft, recipient.balance);
    if (mistake) toast.error(t(mistake));
    else settle.mutate({ recipientId: recipient.userId, settlement: draft, newestId: newest?.id });
  }

  async function askWhetherAgain(earlier: EarlierSettlement, hasReference: boolean) {
    const describe = hasReference ? texts.earlierSettlement : texts.newerSettlement;
    if (!hasReference) setNewest(earlier);
    const isAnother = await confirm({
      title: t(hasReference ? texts.referenceUsed(draft.reference.trim()) : texts.settledMeanwhile),
      description: t(describe(recipient.name, ...figuresOf(earlier))),
      confirmLabel: t(texts.settleAgain),
      danger: true,
    });
    if (!isAnother) return;
    // Whoever answers within the rest after the refusal has pressed all the same.
    await untilTapsEnd();
    const seen = hasReference ? { newestId: newest?.id, earlierId: earlier.id } : { newestId: earlier.id };
    settle.mutate({ recipientId: recipient.userId, settlement: draft, ...seen });
  }

  const figuresOf = ({ quon, at }: EarlierSettlement) =>
    [formatQuon(quon, "exact"), date(at, "mediumDateTime")] as const;

  function close() {
    // The payout may have been recorded after all, which its balance will show.
    if (settle.outcomeUnknown) void reloadPanel();
    onClose();
  }

  return (
    <ConfirmDialog
      open
      title={t(texts.settleWith(recipient.name))}
      description={`${recipient.number} · ${formatQuon(recipient.balance, "exact")} Quon`}
      confirmLabel={t(texts.confirm)}
      loading={settle.isPending}
      onOpenChange={close}
      onConfirm={submit}
    >
      <div className="space-y-1 rounded-control bg-warning-soft p-3 text-sm text-warning">
        <p>{t(texts.warning)}</p>
        <p className="font-semibold">{t(texts.takesQuon(recipient.name))}</p>
      </div>
      {disputed > 0 && (
        <Alert variant="destructive">{t(texts.disputedWarning(formatQuon(disputed, "exact")))}</Alert>
      )}
      {newest && <p className="text-muted text-sm">{t(texts.newest(...figuresOf(newest)))}</p>}
      <Field label={t(texts.amount)} hint={t(texts.most(formatQuon(recipient.balance, "price")))}>
        {/* A field that is emptied must not settle the whole balance. */}
        <NumberInput value={draft.amount || null} onValueChange={(amount) => edit({ amount: amount ?? 0 })} />
      </Field>
      <Field label={t(texts.role)}>
        <Select
          options={optionsOf(ROLE_LABELS)}
          value={draft.role}
          onValueChange={(role) => edit({ role })}
        />
      </Field>
      <Field
        label={t(texts.currency)}
        hint={fiat && t(texts.converted(fiat.amount, draft.currency, fiat.rate))}
      >
        <Select
          options={plainOptions(Object.keys(SETTLEMENT_RATES))}
          value={draft.currency}
          onValueChange={(currency) => edit({ currency })}
        />
      </Field>
      <Field label={t(texts.method)}>
        <Select
          options={optionsOf(METHOD_LABELS)}
          value={draft.method}
          onValueChange={(method) => edit({ method })}
        />
      </Field>
      {fiat && (
        <Field label={t(texts.reference)}>
          <Input
            maxLength={LONGEST.business_settlements.payment_reference}
            placeholder={t(texts.referenceExample)}
            value={draft.reference}
            onChange={(event) => edit({ reference: event.target.value })}
          />
        </Field>
      )}
      <Field label={t(texts.note)}>
        <Textarea
          rows={2}
          maxLength={LONGEST.business_settlements.note}
          value={draft.note}
          onChange={(event) => edit({ note: event.target.value })}
        />
      </Field>
    </ConfirmDialog>
  );
}
