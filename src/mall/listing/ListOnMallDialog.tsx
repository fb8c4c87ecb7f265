/*
 * Shows one dialog for two tasks: listing a work for sale and editing a product already listed.
 * The outer component decides which task applies and gives the inner one a key, so that a fresh
 * opening starts with a fresh form. The inner component draws the fields and leaves the draft, the
 * validation and the saving to `useListingForm`. Data flows from the subject into the draft, and
 * from there through `submit` to the backend; a successful save closes the dialog.
 */
import { useId } from "react";
import { Link } from "react-router";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { isFit } from "@/ui/forms/useLengthLimit";
import { Dialog } from "@/ui/overlays/Dialog";
import { useOpeningCount } from "@/ui/overlays/useOpeningCount";
import { useQuonPrice } from "@/wallet/balance/useQuonPrice";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { Cover } from "../catalog/Cover";
import { mallTexts } from "../texts";
import type { ListedProduct, MallListingSource } from "./api";
import { EarningsNotice } from "./EarningsNotice";
import { texts } from "./texts";
import { type ListingSubject, MIN_PRICE, useListingForm } from "./useListingForm";

interface OpenState {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

interface ListOnMallDialogProps extends OpenState {
  source?: MallListingSource | null;
  /** With a product the dialog edits it; otherwise it lists the source. */
  existingProduct?: ListedProduct | null;
}

export function ListOnMallDialog({ source, existingProduct, ...state }: ListOnMallDialogProps) {
  const opening = useOpeningCount(state.open);
  // A product wins over a source when both are given. With neither, the subject is null or
  // undefined and nothing is rendered.
  const subject: ListingSubject | null | undefined = existingProduct
    ? { mode: "edit", product: existingProduct }
    : source && { mode: "list", source };
  // Before the first opening the form is not mounted, so its hooks do not run for a dialog that
  // nobody has asked for.
  if (!subject || opening === 0) return null;

  // Keyed by content, so that a caller may build its source anew on every render.
  const content = subject.mode === "edit" ? subject.product.id : JSON.stringify(subject.source);
  // The key changes with each opening and with the content. Either change remounts the form and
  // drops the old draft along with the remembered work id. An equal source built anew gives the
  // same JSON and therefore keeps what was typed.
  return <ListingDialog key={`${opening}:${content}`} subject={subject} {...state} />;
}

function ListingDialog({ subject, open, onOpenChange }: OpenState & { subject: ListingSubject }) {
  const t = useText();
  // The submit button sits in the dialog's footer, outside the form element, and reaches the form
  // only through this id.
  const formId = useId();
  const close = () => onOpenChange(false);
  const quonPrice = useQuonPrice();
  // `close` is handed over as the callback for success, so a failed save leaves the dialog open
  // with its draft. `price` is the number in effect, while `draft.price_quon` is the text as
  // typed. Leaving the field writes the number back: an emptied field turns into "1".
  const { edits, price, priceError, canSave, saving, submit } = useListingForm(subject, close);
  const { draft, edit: change } = edits;
  // The two checkboxes appear only for a new listing. An edit's draft starts with both set,
  // otherwise the hidden boxes would keep `canSave` false.
  const editing = subject.mode === "edit";
  const { cover_url } = editing ? subject.product : subject.source;
  // Both names hold the same kind of value: `listWork` stores the source's `asset_type` as the
  // product's `digital_subtype`. A product may lack it, and then no badge is shown.
  const kind = editing ? subject.product.digital_subtype : subject.source.asset_type;
  const action = editing ? texts.save : texts.listNow;

  return (
    <Dialog
      open={open}
      onOpenChange={onOpenChange}
      // To cancel would not keep it from being sold.
      dismissible={!saving}
      // A press beside it would cost a work that was just uploaded.
      closeByButtonOnly={!editing}
      title={`🛍️ ${t(editing ? texts.editTitle : texts.listTitle)}`}
      footer={
        <>
          <Button variant="secondary" disabled={saving} onClick={close}>
            {t(mallTexts.cancel)}
          </Button>
          <Button type="submit" form={formId} loading={saving} disabled={!canSave}>
            {t(saving ? texts.saving : action)}
          </Button>
        </>
      }
    >
      <Form id={formId} onSubmit={submit} className="gap-3">
        <div className="flex items-end gap-3">
          {cover_url && <Cover url={cover_url} kind={kind} className="size-25 rounded-control" />}
          <div className="flex min-w-0 flex-1 flex-col gap-1.5">
            {kind && <Badge variant="accent">{t(texts.kind(kind))}</Badge>}
            <Field label={t(texts.title)}>
              <Input
                value={draft.title}
                maxLength={LONGEST.mall_products.title}
                onChange={(event) => change({ title: event.target.value })}
              />
            </Field>
          </div>
        </div>
        <p className="text-sm">{t(texts.fileOnly)}</p>
        <Field label={t(texts.description)}>
          <Textarea
            rows={2}
            value={draft.description}
            maxLength={LONGEST.mall_products.description}
            placeholder={t(texts.descriptionPlaceholder)}
            onChange={(event) => change({ description: event.target.value })}
          />
        </Field>
        <Field
          label={`💰 ${t(texts.price)}`}
          aside={`≈ ${quonPrice.inYuan(price).toFixed(1)} RMB`}
          error={priceError}
        >
          {/* The text is corrected only on leaving: a field that refills itself cannot be typed over. */}
          <AmountInput
            suggests
            suffix="Quon"
            placeholder={String(MIN_PRICE)}
            value={draft.price_quon}
            onValueChange={(price_quon) => change({ price_quon })}
            onBlur={({ target }) => isFit(target) && change({ price_quon: String(price) })}
          />
        </Field>
        <ConflictNotice
          draft={edits}
          labels={{ title: t(texts.title), description: t(texts.description), price_quon: t(texts.price) }}
        />
        <EarningsNotice price={price} />
        {!editing && (
          <div className="text-sm">
            <Checkbox
              label={t(texts.ownership)}
              checked={draft.ownsWork}
              onCheckedChange={(ownsWork) => change({ ownsWork })}
            />
            <Checkbox
              checked={draft.agrees}
              onCheckedChange={(agrees) => change({ agrees })}
              label={
                <>
                  {t(texts.agreeTo)}
                  <Link
                    to="/home/mall/about"
                    target="_blank"
                    className="text-accent underline underline-offset-2"
                  >
                    {t(texts.terms)}
                  </Link>
                </>
              }
            />
          </div>
        )}
      </Form>
    </Dialog>
  );
}
