import type { ChangeEvent } from "react";
import { COUNTRIES } from "@/core/identity/countries";
import { useText } from "@/core/language/useText";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { Textarea } from "@/ui/forms/Textarea";
import { termOf } from "../theme/theme";
import { hasBasicInfo } from "./entries";
import { RegistrationStepCard } from "./RegistrationStepCard";
import { texts } from "./texts";
import type { Wizard } from "./useWizard";

export function BasicInfoStep({ wizard }: { wizard: Wizard }) {
  const t = useText();
  const { theme, entries, enter } = wizard;
  const bind = (name: "name" | "attribute" | "number" | "bio") => ({
    value: entries[name],
    onChange: (event: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      enter({ [name]: event.target.value }),
  });

  return (
    <RegistrationStepCard wizard={wizard} title={texts.basicsTitle} isBlocked={!hasBasicInfo(entries)}>
      <Field label={t(texts.displayName)}>
        <Input maxLength={64} {...bind("name")} />
      </Field>
      <Field label={t(termOf(theme, "attribute_label"))}>
        {theme.show_country_flag ? (
          <Select
            value={entries.attribute}
            onValueChange={(attribute) => enter({ attribute })}
            placeholder={t(texts.selectCountry)}
            options={COUNTRIES.map((country) => ({
              value: country.code,
              label: `${country.flag} ${t(country)} (${country.code})`,
            }))}
          />
        ) : (
          <Input maxLength={64} placeholder={t(texts.enterAttribute(theme))} {...bind("attribute")} />
        )}
      </Field>
      <Field label={t(texts.numberField(theme))} hint={t(texts.numberHint)}>
        <Input type="number" inputMode="numeric" min={1} max={200} {...bind("number")} />
      </Field>
      <Field label={t(texts.bio)}>
        <Textarea rows={3} maxLength={200} {...bind("bio")} />
      </Field>
    </RegistrationStepCard>
  );
}
