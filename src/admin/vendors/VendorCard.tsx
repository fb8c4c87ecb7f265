/*
 * Edits one vendor record. The fields write into a draft, and the status line, the save button and
 * the conflict notice all follow from that same draft. Nothing is sent until the save action runs.
 * The inputs show the draft, while the card's label, avatar and key badge show the record as it
 * was handed in. Prices are edited in VendorPrices, which gets the draft and the same edit
 * function.
 */
import { clsx } from "clsx";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { webAddress } from "@/platform/text/webAddress";
import { Avatar } from "@/ui/content/Avatar";
import { Badge } from "@/ui/content/Badge";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { Switch } from "@/ui/forms/Switch";
import { RemoveButton, SaveButton } from "../panelKit/controls/buttons";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { FieldPair, RecordCard, StatTile } from "../panelKit/display/layout";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { deleteVendor, saveVendor, type Vendor } from "./api";
import { vendorMistake } from "./pricing";
import { texts } from "./texts";
import { UnitPriceInput, VendorPrices, VendorSection } from "./VendorPrices";

export function VendorCard({ vendor }: { vendor: Vendor }) {
  const t = useConsoleText();
  const edits = useDraft(vendor);
  const { draft, changed, edit } = edits;
  // Trimmed beside the draft and not in it, so that a space typed between two words is not taken
  // away at once.
  const trimmed = { vendor_key: draft.vendor_key.trim(), vendor_name: draft.vendor_name.trim() };
  const save = useConsoleAction({
    // The trimmed pair is spread last and so replaces the raw name and key of the draft. In the
    // other order the spaces would be saved.
    run: () => saveVendor(vendor.id, edits.toSave({ ...draft, ...trimmed })),
    done: words.saved,
    onDone: edits.saved,
  });
  const remove = useConsoleAction({ run: () => deleteVendor(vendor.id), done: words.deleted });
  // Worked out from the draft on each render, so the message and the save button can't disagree. A
  // mistake takes the place of the unsaved note, and it also shows on an untouched record whose
  // values break a rule.
  const mistake = vendorMistake(draft);

  // For the text columns that may be null. Null is drawn as an empty input, and an emptied input
  // goes back into the draft as null, not as an empty string. Typing a letter into a null field
  // and deleting it therefore leads back to null.
  const optionalText = (
    field: "vendor_logo_url" | "api_endpoint" | "fallback_vendor_key",
    label: string,
    placeholder: string,
  ) => (
    <Field label={label}>
      <Input
        placeholder={placeholder}
        value={draft[field] ?? ""}
        onChange={(event) => edit({ [field]: event.target.value || null })}
      />
    </Field>
  );

  // The avatar gets its address through webAddress and is left without a source when that yields
  // nothing. The active switch is part of the draft like the other fields, so flipping it takes
  // effect only with a save. The labels handed to the conflict notice are keyed by column name and
  // have to be kept in step with the columns.
  return (
    <RecordCard
      label={vendor.vendor_name}
      title={
        <div className="flex items-center gap-3">
          <Avatar
            shape="square"
            name={vendor.vendor_name}
            src={webAddress(vendor.vendor_logo_url ?? "")?.href}
          />
          <Input
            aria-label={t(texts.name)}
            placeholder={t(texts.name)}
            value={draft.vendor_name}
            onChange={(event) => edit({ vendor_name: event.target.value })}
          />
        </div>
      }
      aside={
        <Switch
          aria-label={t(words.active)}
          checked={draft.active}
          onCheckedChange={(active) => edit({ active })}
        />
      }
      actions={
        <>
          <p role="status" className={clsx("mr-auto text-sm", mistake ? "text-danger" : "text-muted")}>
            {t(mistake ?? (changed ? texts.unsaved : words.saved))}
          </p>
          <RemoveButton action={remove} question={texts.confirmDelete} />
          <SaveButton action={save} disabled={!changed || mistake !== null} />
        </>
      }
    >
      <Field label="vendor_key" aside={<Badge variant="secondary">{vendor.vendor_key}</Badge>}>
        <Input
          placeholder="vendor_key"
          value={draft.vendor_key}
          onChange={(event) => edit({ vendor_key: event.target.value })}
        />
      </Field>
      <FieldPair>
        {optionalText("vendor_logo_url", "Logo URL", "https://...")}
        {optionalText("api_endpoint", "API Endpoint", "https://...")}
      </FieldPair>
      <VendorPrices vendor={draft} onEdit={edit} />
      <VendorSection title={texts.downgrade}>
        <FieldPair>
          <Field label={t(texts.threshold)}>
            <UnitPriceInput
              value={draft.auto_downgrade_threshold_usd}
              onValueChange={(usd) => edit({ auto_downgrade_threshold_usd: usd })}
            />
          </Field>
          {optionalText("fallback_vendor_key", t(texts.fallback), "vendor_key")}
        </FieldPair>
      </VendorSection>
      <ConflictNotice
        draft={edits}
        labels={{
          vendor_name: t(texts.name),
          active: t(words.active),
          cost_unit: t(texts.unit),
          cost_amount_usd: t(texts.cost),
          retail_price_self_usd: t(texts.vendorRetail),
          retail_price_others_min_usd: t(texts.resellersMin),
          retail_price_others_max_usd: t(texts.resellersMax),
          retail_price_notes: t(texts.source),
          platform_markup_percent: t(texts.markup),
          auto_downgrade_threshold_usd: t(texts.threshold),
          fallback_vendor_key: t(texts.fallback),
        }}
      />
      <div className="flex gap-2">
        {[texts.weekCalls, texts.monthSpend, texts.lastMonth].map((label) => (
          <StatTile key={label.en} label={t(label)}>
            —
          </StatTile>
        ))}
      </div>
    </RecordCard>
  );
}
