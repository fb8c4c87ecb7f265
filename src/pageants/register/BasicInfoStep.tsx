/*
 * Asks for the name, the country or other attribute, the contestant number and the bio of a
 * registration. The entries live in the wizard, so this step holds no state and writes each change
 * back through enter. The number is parsed from the typed text and then checked against the
 * event's registrations. The step stays blocked until the basic entries are complete and the
 * number is not known to be taken.
 */
import { useQuery } from "@tanstack/react-query";
import type { ChangeEvent } from "react";
import { COUNTRIES } from "@/core/identity/countries";
import { useText } from "@/core/language/useText";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { Textarea } from "@/ui/forms/Textarea";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { termOf } from "../theme/theme";
import { numberTakenQuery } from "./api";
import { hasBasicInfo, readNumber } from "./entries";
import { RegistrationStepCard } from "./RegistrationStepCard";
import { refusals, texts } from "./texts";
import type { Wizard } from "./useWizard";

export function BasicInfoStep({ wizard }: { wizard: Wizard }) {
  const t = useText();
  const { theme, entries, enter } = wizard;
  // Null means that the typed text isn't a usable number. The text itself stays in entries, so the
  // field keeps showing what was typed.
  const number = readNumber(entries);
  const taken = useQuery(numberTakenQuery(wizard.eventId, number));
  // Without an answer, the registration itself will tell.
  const isFree = taken.data === false || taken.isError;

  // An empty field is not reported as a fault, although it can still hold the step back. Text that
  // doesn't parse gives the message about an invalid number; one that parses, such as 12, gives a
  // message only once the check has said that it is taken. While the check runs there is no
  // message.
  function faultInNumber() {
    if (entries.number && number === null) return t(refusals.invalid_number);
    return taken.data && t(texts.numberTaken);
  }

  // Gives a text field its value and change handler. The name serves both as the key read from
  // entries and as the key written back, so the two can't drift apart.
  const bind = (name: "name" | "attribute" | "bio") => ({
    value: entries[name],
    onChange: (event: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      enter({ [name]: event.target.value }),
  });

  return (
    <RegistrationStepCard
      wizard={wizard}
      title={texts.basicsTitle}
      isBlocked={!hasBasicInfo(entries) || !isFree}
    >
      <Field label={t(texts.displayName)}>
        <Input maxLength={LONGEST.pageant_contestants.display_name} {...bind("name")} />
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
          <Input
            maxLength={LONGEST.pageant_contestants.country_code}
            placeholder={t(texts.enterAttribute(theme))}
            {...bind("attribute")}
          />
        )}
      </Field>
      <Field label={t(texts.numberField(theme))} hint={t(texts.numberHint)} error={faultInNumber()}>
        <AmountInput
          inputMode="numeric"
          value={entries.number}
          onValueChange={(typed) => enter({ number: typed })}
        />
      </Field>
      <Field label={t(texts.bio)}>
        <Textarea rows={3} maxLength={LONGEST.pageant_contestants.bio} {...bind("bio")} />
      </Field>
    </RegistrationStepCard>
  );
}
