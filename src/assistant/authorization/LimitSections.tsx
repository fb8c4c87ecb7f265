import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { RadioGroup, RadioGroupItem } from "@/ui/forms/RadioGroup";
import { Switch } from "@/ui/forms/Switch";
import { Section } from "@/ui/frame/Section";
import { CAPS, type CapLimits, type GrantFormProps, RISK_LEVELS } from "./grantForm";
import { SliderRow } from "./SliderRow";
import { RISK_LEVEL_TEXTS, textRule, AUTHORIZATION_DIALOG_TEXTS as texts } from "./texts";

const MAX_STOP_LOSS_PCT = 50;

export function CapsSection({ form, onChange, limits }: GrantFormProps & { limits: CapLimits }) {
  const t = useText(textRule);
  return (
    <Section title={t(texts.capsHeader)} description={t(texts.capsHint)}>
      <Card variant="inset" className="flex flex-col gap-4">
        {CAPS.map(({ field, limit }) => (
          <SliderRow
            key={field}
            label={t(texts[field])}
            reading={`${form[field]} Quon`}
            value={form[field]}
            max={limits[limit]}
            onValueChange={(cap) => onChange({ [field]: cap })}
          />
        ))}
      </Card>
    </Section>
  );
}

export function RiskSection({ form, onChange }: GrantFormProps) {
  const t = useText(textRule);
  return (
    <Section title={t(texts.riskHeader)}>
      <RadioGroup
        aria-label={t(texts.riskHeader)}
        value={form.riskLevel}
        onValueChange={(riskLevel) => onChange({ riskLevel })}
      >
        {RISK_LEVELS.map((level) => (
          <RadioGroupItem
            key={level}
            card
            value={level}
            label={t(RISK_LEVEL_TEXTS[level].label)}
            description={t(RISK_LEVEL_TEXTS[level].description)}
          />
        ))}
      </RadioGroup>
    </Section>
  );
}

export function CircuitBreakerSection({ form, onChange }: GrantFormProps) {
  const t = useText(textRule);
  return (
    <Section title={t(texts.circuitHeader)}>
      <Card variant="inset" className="flex flex-col gap-2">
        <SliderRow
          label={t(texts.stopLoss)}
          reading={`${form.stopLossPct}%`}
          value={form.stopLossPct}
          max={MAX_STOP_LOSS_PCT}
          onValueChange={(stopLossPct) => onChange({ stopLossPct })}
        />
        <p className="text-muted text-xs">{t(texts.autoHaltHint)}</p>
        <Switch
          className="text-sm"
          label={t(texts.autoHalt)}
          checked={form.autoHalt}
          onCheckedChange={(autoHalt) => onChange({ autoHalt })}
        />
        <p className="text-warning text-xs">{t(texts.haltOnlyNoted)}</p>
      </Card>
    </Section>
  );
}
