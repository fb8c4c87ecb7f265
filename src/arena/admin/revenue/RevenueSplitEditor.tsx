import { useController } from "react-hook-form";
import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { Section } from "@/ui/frame/Section";
import { useConfigForm } from "../season/ConfigFields";
import { EcosystemDistribution } from "./EcosystemDistribution";
import { ShareBar } from "./ShareBar";
import { poolOf, type Splits } from "./splits";
import { PARTIES, texts } from "./texts";

export function RevenueSplitEditor() {
  const t = useText();
  const { control, register } = useConfigForm();
  const { value: splits, onChange } = useController({ control, name: "layer1_splits" }).field;
  const pool = poolOf(splits);
  const addsUp = pool >= 0 && pool <= 100;

  function setShare(key: keyof Splits, typed: string) {
    const changed = { ...splits, [key]: Number(typed) };
    onChange({ ...changed, ecosystem_pool: poolOf(changed) });
  }

  return (
    <>
      <Section title={t(texts.contestRevenue)} description={t(texts.adjustable)}>
        <Card className="flex flex-col gap-4">
          {PARTIES.map(({ key, account, ...label }) => (
            <div key={key} className="grid items-end gap-2 @xl:grid-cols-2 @xl:gap-4">
              <Field label={t(label)} aside={`${splits[key]}%`}>
                <Input
                  type="number"
                  step="any"
                  min={0}
                  max={100}
                  defaultValue={splits[key]}
                  onChange={({ target }) => target.validity.badInput || setShare(key, target.value)}
                />
              </Field>
              {account && (
                <Input
                  aria-label={`${t(label)} · ${t(texts.settlementId)}`}
                  placeholder={t(texts.settlementId)}
                  maxLength={100}
                  className="font-mono"
                  {...register(account)}
                />
              )}
            </div>
          ))}
        </Card>
        <Card variant={addsUp ? "accent" : "default"}>
          <ShareBar label={t(texts.pool)} percent={pool} max={50} />
        </Card>
        {addsUp ? (
          <p className="px-1 text-sm text-success">✅ Total = 100%</p>
        ) : (
          <Alert variant="warning">{`${t(texts.wrongTotal)} — ${100 - pool}%`}</Alert>
        )}
      </Section>
      <EcosystemDistribution pool={pool} />
    </>
  );
}
