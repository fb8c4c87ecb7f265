import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { NumberInput } from "@/ui/forms/NumberInput";
import { Section } from "@/ui/frame/Section";
import { useSeasonDraft } from "../season/ConfigFields";
import { EcosystemDistribution } from "./EcosystemDistribution";
import { ShareBar } from "./ShareBar";
import { poolOf, type Splits } from "./splits";
import { PARTIES, texts } from "./texts";

const LONGEST_SETTLEMENT_ID = 100;

export function RevenueSplitEditor() {
  const t = useText();
  const { draft, edit } = useSeasonDraft();
  const splits = draft.layer1_splits;
  const pool = poolOf(splits);
  const addsUp = pool >= 0 && pool <= 100;

  function setShare(key: keyof Splits, share: number) {
    const changed = { ...splits, [key]: share };
    edit({ layer1_splits: { ...changed, ecosystem_pool: poolOf(changed) } });
  }

  return (
    <>
      <Section title={t(texts.contestRevenue)} description={t(texts.adjustable)}>
        <p className="px-1 text-muted text-sm">{t(texts.paysNobody)}</p>
        <Card className="flex flex-col gap-4">
          {PARTIES.map(({ key, account, ...label }) => (
            <div key={key} className="grid items-end gap-2 @xl:grid-cols-2 @xl:gap-4">
              <Field label={t(label)} aside={`${splits[key]}%`}>
                <NumberInput required value={splits[key]} onValueChange={(share) => setShare(key, share)} />
              </Field>
              {account && (
                <Input
                  aria-label={`${t(label)} · ${t(texts.settlementId)}`}
                  placeholder={t(texts.settlementId)}
                  maxLength={LONGEST_SETTLEMENT_ID}
                  className="font-mono"
                  value={draft[account]}
                  onChange={({ target }) => edit({ [account]: target.value })}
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
