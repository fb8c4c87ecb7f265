/*
 * Edits two lists in the shared season draft: the prize amounts and the detailed prizes. Neither
 * editor keeps state of its own: each change builds a new list and hands it to edit, and the
 * updated draft comes back through useSeasonDraft. Nothing is sent to the backend from here.
 */
import { Plus, Trash2 } from "lucide-react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Card } from "@/ui/content/Card";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Section } from "@/ui/frame/Section";
import { medalFor } from "../../season/figures";
import { TypedInput, useSeasonDraft } from "../season/ConfigFields";
import { prizeFormOf } from "./luckyForm";
import { prizeTexts as texts } from "./texts";

/**
 * The order here is the order on the two-column card, where col-span-2 gives a field a full row.
 * The const assertion keeps the keys literal, so prize[key] can be checked against the form's
 * type.
 */
const PRIZE_FIELDS = [
  { key: "rank", label: texts.rank },
  { key: "type", label: texts.type, type: "text", placeholder: "physical/cash" },
  { key: "name", label: texts.name, type: "text", className: "col-span-2" },
  { key: "value", label: texts.value },
  { key: "currency", label: texts.currency, type: "text", placeholder: "USD" },
  {
    key: "image_url",
    label: texts.image,
    type: "text",
    placeholder: "/prizes/grand.jpg",
    className: "col-span-2",
  },
  { key: "description", label: texts.description, type: "text", className: "col-span-2" },
] as const;

/**
 * Removes by position and not by value, so one of two equal amounts survives: without(["5", "5"],
 * 0) gives ["5"]. The given list is left untouched.
 */
const without = <Item,>(items: Item[], index: number) => items.filter((_, other) => other !== index);

/**
 * An amount belongs to its position, so deleting one moves the later ones up: of "100" and "50",
 * removing the first leaves "50" for first place. The values remain text while they are edited.
 */
export function PrizeAmountsEditor() {
  const t = useText();
  const { draft, edit } = useSeasonDraft();
  const amounts = draft.lucky_prize_amounts;
  const change = (lucky_prize_amounts: string[]) => edit({ lucky_prize_amounts });
  return (
    <Section title={t(texts.amounts)}>
      <Card className="flex flex-col gap-3">
        {amounts.map((amount, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: an amount is its place among the prizes
          <div key={index} className="flex items-center gap-2">
            <AmountInput
              placeholder="$"
              prefix={medalFor(index + 1)}
              aria-label={t(texts.amount(index + 1))}
              value={amount}
              onValueChange={(sum) => change(amounts.with(index, sum))}
            />
            <IconButton
              label={t(texts.delete)}
              icon={Trash2}
              onClick={() => change(without(amounts, index))}
            />
          </div>
        ))}
        <Button variant="secondary" icon={Plus} onClick={() => change([...amounts, "0"])}>
          {t(texts.addAmount)}
        </Button>
      </Card>
    </Section>
  );
}

export function PrizesEditor() {
  const t = useText();
  const { draft, edit } = useSeasonDraft();
  const prizes = draft.lucky_prizes;
  // Takes the complete list, so callers must include the entries they did not change. They copy
  // with a spread, with() or filter, and so never alter the draft's own array.
  const change = (lucky_prizes: typeof prizes) => edit({ lucky_prizes });
  // With two prizes present, the new one starts at rank 3. The rank is an ordinary field that can
  // be edited, while the medal follows the position in the list, so deleting a prize changes the
  // medals below it but not their ranks.
  const newPrize = () => prizeFormOf({ rank: prizes.length + 1, type: "physical", name: "", value: 0 });
  return (
    <Section title={t(texts.prizes)} description={t(texts.prizesNote)}>
      {prizes.map((prize, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a prize is its place on the list
        <Card key={index} className="grid grid-cols-2 gap-3">
          <h3 className="self-center font-semibold">
            {medalFor(index + 1)} {t(texts.prize)}
          </h3>
          <IconButton
            label={t(texts.delete)}
            icon={Trash2}
            className="justify-self-end"
            onClick={() => change(without(prizes, index))}
          />
          {PRIZE_FIELDS.map(({ key, ...field }) => (
            <TypedInput
              key={key}
              value={prize[key]}
              onValueChange={(text) => change(prizes.with(index, { ...prize, [key]: text }))}
              {...field}
            />
          ))}
        </Card>
      ))}
      <Button variant="secondary" icon={Plus} onClick={() => change([...prizes, newPrize()])}>
        {t(texts.addPrize)}
      </Button>
    </Section>
  );
}
