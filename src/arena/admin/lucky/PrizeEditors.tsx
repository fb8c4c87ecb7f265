import { Plus, Trash2 } from "lucide-react";
import { useFieldArray } from "react-hook-form";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Card } from "@/ui/content/Card";
import { Input } from "@/ui/forms/Input";
import { Section } from "@/ui/frame/Section";
import { medalFor } from "../../season/figures";
import { ConfigInput, useConfigForm } from "../season/ConfigFields";
import { prizeFormOf } from "./luckyForm";
import { prizeTexts as texts } from "./texts";

const PRIZE_FIELDS = [
  { key: "rank", label: texts.rank, type: "number" },
  { key: "type", label: texts.type, placeholder: "physical/cash" },
  { key: "name", label: texts.name, wide: true },
  { key: "value", label: texts.value, type: "number" },
  { key: "currency", label: texts.currency, placeholder: "USD" },
  { key: "image_url", label: texts.image, placeholder: "/prizes/grand.jpg", wide: true },
  { key: "description", label: texts.description, wide: true },
] as const;

export function PrizeAmountsEditor() {
  const t = useText();
  const { control, register } = useConfigForm();
  const { fields, append, remove } = useFieldArray({ control, name: "lucky_prize_amounts" });
  return (
    <Section title={t(texts.amounts)}>
      <Card className="flex flex-col gap-3">
        {fields.map(({ id }, index) => (
          <div key={id} className="flex items-center gap-2">
            <Input
              type="number"
              step="any"
              placeholder="$"
              prefix={medalFor(index + 1)}
              aria-label={t(texts.amount(index + 1))}
              {...register(`lucky_prize_amounts.${index}.amount`)}
            />
            <IconButton label={t(texts.delete)} icon={Trash2} onClick={() => remove(index)} />
          </div>
        ))}
        <Button variant="secondary" icon={Plus} onClick={() => append({ amount: "0" })}>
          {t(texts.addAmount)}
        </Button>
      </Card>
    </Section>
  );
}

export function PrizesEditor() {
  const t = useText();
  const { fields, append, remove } = useFieldArray({
    control: useConfigForm().control,
    name: "lucky_prizes",
  });
  const addPrize = () =>
    append(prizeFormOf({ rank: fields.length + 1, type: "physical", name: "", value: 0 }));
  return (
    <Section title={t(texts.prizes)} description={t(texts.prizesNote)}>
      {fields.map(({ id }, index) => (
        <Card key={id} className="grid grid-cols-2 gap-3">
          <h3 className="self-center font-semibold">
            {medalFor(index + 1)} {t(texts.prize)}
          </h3>
          <IconButton
            label={t(texts.delete)}
            icon={Trash2}
            className="justify-self-end"
            onClick={() => remove(index)}
          />
          {PRIZE_FIELDS.map(({ key, ...field }) => (
            <ConfigInput
              key={key}
              name={`lucky_prizes.${index}.${key}`}
              type="text"
              placeholder=""
              className={"wide" in field ? "col-span-2" : undefined}
              {...field}
            />
          ))}
        </Card>
      ))}
      <Button variant="secondary" icon={Plus} onClick={addPrize}>
        {t(texts.addPrize)}
      </Button>
    </Section>
  );
}
