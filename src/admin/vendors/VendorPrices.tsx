/*
 * Edits a vendor's prices and shows at once what they mean for ours. The main component keeps no
 * state: a change goes up through onEdit into the caller's draft, and the draft comes back down as
 * vendor, from which our price and the comparisons are worked out anew. Each reference price is
 * set against the vendor's cost beside its label, and against our price in the field and again in
 * the tiles. The price input and the titled section are shared with the vendor card.
 */
import { clsx } from "clsx";
import type { ComponentProps, ReactNode } from "react";
import type { Text } from "@/core/language/text";
import { Badge } from "@/ui/content/Badge";
import { Field } from "@/ui/forms/Field";
import { NumberInput } from "@/ui/forms/NumberInput";
import { Select } from "@/ui/forms/Select";
import { Slider } from "@/ui/forms/Slider";
import { Textarea } from "@/ui/forms/Textarea";
import { useOptions } from "../panelKit/controls/useOptions";
import { formatPercent } from "../panelKit/display/figures";
import { FieldPair, StatTile } from "../panelKit/display/layout";
import { useConsoleText } from "../panelKit/useConsoleText";
import type { Vendor } from "./api";
import { differenceFrom, formatDifference, formatUnitPrice, ourPrice } from "./pricing";
import { AI_VENDOR_COST_UNITS, texts } from "./texts";

/**
 * A fraction, so the slider ends at a markup of 200 percent. The check before saving allows up to
 * 5, and markups between the two are entered in the number field.
 */
const SLIDER_END = 2;
/**
 * One percent. Differences smaller than this, up or down, are shown without a colour.
 */
const NEGLIGIBLE_DIFFERENCE = 0.01;

/**
 * Drives the price fields and the tiles alike, so both keep the same order. The literal field
 * names let vendor[field] be typed as a price that may be null.
 */
const REFERENCES = [
  { field: "retail_price_self_usd", label: texts.vendorRetail, versus: texts.vsSelf },
  { field: "retail_price_others_min_usd", label: texts.resellersMin, versus: texts.vsMin },
  { field: "retail_price_others_max_usd", label: texts.resellersMax, versus: texts.vsMax },
] as const;

/** What the vendor costs, what others ask for it, and the markup that sets our price between them. */
export function VendorPrices({ vendor, onEdit }: { vendor: Vendor; onEdit(change: Partial<Vendor>): void }) {
  const t = useConsoleText();
  const optionsOf = useOptions();
  // With a cost of 0.002 and a markup of 0.5 this is 0.002 * 1.5 = 0.003.
  const price = ourPrice(vendor);
  const markup = vendor.platform_markup_percent;
  // Slider and number field both write through here. The slider is drawn at the smaller of 2 and
  // the markup, so a typed markup of 3 leaves it at its end and stays 3. Moving the slider then
  // replaces it with a value of at most 2.
  const setMarkup = (next: number) => onEdit({ platform_markup_percent: next });

  // How far a reference lies above the vendor's cost, in whole percent. A cost of 0.002 and a
  // reference of 0.003 give 0.001 / 0.002 = 0.5, so plus 50 percent. The dash stands for a
  // reference that is null or 0, and for a cost of 0, which can't be divided by.
  function againstCost(reference: number | null) {
    const difference = reference ? differenceFrom(vendor.cost_amount_usd, reference) : null;
    return difference === null ? "—" : `vs cost ${formatDifference(difference, 0)}`;
  }

  return (
    <>
      <VendorSection title={texts.cost}>
        <FieldPair>
          <Field label={t(texts.unit)}>
            <Select
              options={optionsOf(AI_VENDOR_COST_UNITS)}
              value={vendor.cost_unit}
              onValueChange={(cost_unit) => onEdit({ cost_unit })}
            />
          </Field>
          <Field label="USD">
            <UnitPriceInput
              required
              value={vendor.cost_amount_usd}
              onValueChange={(usd) => onEdit({ cost_amount_usd: usd })}
            />
          </Field>
        </FieldPair>
      </VendorSection>
      <VendorSection title={texts.references}>
        {REFERENCES.map(({ field, label }) => (
          <Field key={field} label={t(label)} aside={againstCost(vendor[field])}>
            <UnitPriceInput
              value={vendor[field]}
              onValueChange={(usd) => onEdit({ [field]: usd })}
              suffix={<Difference price={price} reference={vendor[field]} />}
            />
          </Field>
        ))}
        <Field label={t(texts.source)}>
          <Textarea
            rows={2}
            placeholder={t(texts.sourceExample)}
            value={vendor.retail_price_notes ?? ""}
            onChange={(event) => onEdit({ retail_price_notes: event.target.value || null })}
          />
        </Field>
      </VendorSection>
      <VendorSection
        title={texts.markup}
        aside={
          <Badge variant={price > 0 ? "default" : "secondary"}>
            {t(texts.ourPrice)}: {formatUnitPrice(price)}
          </Badge>
        }
      >
        <div className="flex items-center gap-3">
          <Slider
            label={t(texts.markup)}
            min={0}
            max={SLIDER_END}
            step={0.01}
            value={Math.min(SLIDER_END, markup)}
            onValueChange={setMarkup}
          />
          <NumberInput
            required
            aria-label={t(texts.markup)}
            className="w-38 shrink-0"
            suffix={formatPercent(markup, 1)}
            value={markup}
            onValueChange={setMarkup}
          />
        </div>
        <div className="flex gap-2">
          {REFERENCES.map(({ field, versus }) => (
            <StatTile key={field} label={t(versus)}>
              <Difference price={price} reference={vendor[field]} />
            </StatTile>
          ))}
        </div>
      </VendorSection>
    </>
  );
}

/**
 * The reference is the base here and our price is measured against it. Our price of 0.003 against
 * a reference of 0.004 gives -0.25, in the success colour; a price above the reference gets the
 * warning colour. Without a reference above 0 there is only a dash.
 */
function Difference({ price, reference }: { price: number; reference: number | null }) {
  const difference = differenceFrom(reference, price);
  if (difference === null) return "—";
  const tone = difference > 0 ? "text-warning" : "text-success";
  return (
    <span className={clsx(Math.abs(difference) >= NEGLIGIBLE_DIFFERENCE && tone)}>
      {formatDifference(difference, 1)}
    </span>
  );
}

/**
 * The props are spread after the placeholder, so a caller can replace the dash with its own.
 */
export function UnitPriceInput(props: ComponentProps<typeof NumberInput>) {
  return <NumberInput placeholder="—" {...props} />;
}

export function VendorSection({
  title,
  aside,
  children,
}: {
  title: Text;
  aside?: ReactNode;
  children: ReactNode;
}) {
  const t = useConsoleText();
  return (
    <div className="flex flex-col gap-3 border-t pt-3.5">
      <div className="flex items-center justify-between gap-2">
        <h3 className="font-semibold text-sm">{t(title)}</h3>
        {aside}
      </div>
      {children}
    </div>
  );
}
