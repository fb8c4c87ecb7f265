/*
 * Lets the user choose how much Quon to buy, by tapping a quick amount or by typing a number. It
 * keeps no state: both ways report a number through `onChange`, and the pressed card, the field's
 * text and its invalid mark are all read back from `order`. Numbers outside the limits are
 * reported too, as judging them is left to the quote.
 */
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { CardButton } from "@/ui/content/Card";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Section } from "@/ui/frame/Section";
import { priceOf, type Quote } from "./quote";
import { texts } from "./texts";

interface QuantityPickerProps {
  order: Quote;
  /**
   * Each amount is also the React key of its card, so the list must hold no duplicates.
   */
  quickAmounts: number[];
  /**
   * An emptied field reports 0, as `Number("")` does, and 0 is shown as an empty field again and
   * not marked invalid.
   */
  onChange: (quantity: number) => void;
}

export function QuantityPicker({ order, quickAmounts, onChange }: QuantityPickerProps) {
  const t = useText();
  const hint = t(texts.customAmount(order.minQuantity, order.maxQuantity));
  return (
    <Section
      title={t(texts.selectAmount)}
      action={<span className="text-muted text-sm">{t(texts.currency)}</span>}
    >
      <div className="grid grid-cols-3 gap-2.5">
        {quickAmounts.map((quantity) => (
          <CardButton
            key={quantity}
            padding="sm"
            aria-pressed={quantity === order.quantity}
            className="text-center tabular-nums @2xl:py-5"
            onClick={() => onChange(quantity)}
          >
            <span className="block font-bold text-xl">{formatQuon(quantity, "total")}</span>{" "}
            <span className="block text-muted text-sm">
              ¥{formatQuon(priceOf(quantity, order.unitPrice), "total")}
            </span>
          </CardButton>
        ))}
      </div>
      <AmountInput
        suggests
        inputMode="numeric"
        suffix="Quon"
        className="tabular-nums"
        aria-label={hint}
        aria-invalid={order.quantity > 0 && !order.inRange}
        placeholder={hint}
        value={String(order.quantity || "")}
        onValueChange={(typed) => onChange(Number(typed))}
      />
    </Section>
  );
}
