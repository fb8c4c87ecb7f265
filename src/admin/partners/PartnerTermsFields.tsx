import type { Text } from "@/core/language/text";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { Textarea } from "@/ui/forms/Textarea";
import { toggled } from "@/ui/forms/toggled";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { useOptions } from "../panelKit/controls/useOptions";
import { blankToNull } from "../panelKit/display/figures";
import { FieldPair } from "../panelKit/display/layout";
import { useConsoleText } from "../panelKit/useConsoleText";
import type { LinkChoices, PartnerTerms } from "./api";
import { PARTNER_ROLES, texts } from "./texts";

interface PartnerTermsFieldsProps {
  terms: PartnerTerms;
  choices: LinkChoices;
  labels: { organization: Text; splits: Text };
  /** A text is reported when its field is left, and only if it differs. */
  onChange(change: Partial<PartnerTerms>): void;
}

export function PartnerTermsFields({ terms, choices, labels, onChange }: PartnerTermsFieldsProps) {
  const t = useConsoleText();
  const optionsOf = useOptions();
  const linked = terms.business_keys;
  const organizations = choices.organizations.map(({ id, org_name }) => ({ value: id, label: org_name }));

  const textOf = (field: "contact_email" | "contact_phone" | "notes") => ({
    defaultValue: terms[field] ?? "",
    onBlur({ target }: { target: { value: string } }) {
      const text = blankToNull(target.value);
      if (text !== terms[field]) onChange({ [field]: text });
    },
  });
  const toggleKey = (key: string) =>
    onChange({
      business_keys: toggled(linked, key),
    });

  return (
    <>
      <FieldPair stacksOnPhone>
        <Field label={t(texts.role)}>
          <Select
            options={optionsOf(PARTNER_ROLES)}
            value={terms.role}
            onValueChange={(role) => onChange({ role })}
          />
        </Field>
        <Field label={t(labels.organization)}>
          <Select
            options={[{ value: "", label: t(texts.noOrganization) }, ...organizations]}
            value={terms.organization_id ?? ""}
            onValueChange={(id) => onChange({ organization_id: id || null })}
          />
        </Field>
        <Field label={t(texts.email)}>
          <Input
            inputMode="email"
            maxLength={LONGEST.external_partners.contact_email}
            {...textOf("contact_email")}
          />
        </Field>
        <Field label={t(texts.phone)}>
          <Input
            type="tel"
            maxLength={LONGEST.external_partners.contact_phone}
            {...textOf("contact_phone")}
          />
        </Field>
      </FieldPair>
      <fieldset className="min-w-0 text-muted text-sm">
        <legend className="mb-1.5 font-medium">{t(labels.splits)}</legend>
        <ChipRow wrap>
          {choices.businessKeys.map((key) => (
            <Chip key={key} selected={linked.includes(key)} onClick={() => toggleKey(key)}>
              {key}
            </Chip>
          ))}
          {choices.businessKeys.length === 0 && t(texts.noKeys)}
        </ChipRow>
      </fieldset>
      <Field label={t(texts.notes)}>
        <Textarea rows={2} maxLength={LONGEST.external_partners.notes} {...textOf("notes")} />
      </Field>
    </>
  );
}
