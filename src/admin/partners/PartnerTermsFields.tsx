import type { Text } from "@/core/language/text";
import { excessOf } from "@/platform/text/excessOf";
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
import type { Organization, PartnerTerms } from "./api";
import { OrganizationField } from "./OrganizationField";
import { PARTNER_ROLES, texts } from "./texts";

const TEXTS = ["contact_email", "contact_phone", "notes"] as const;

/** The fields whose text cannot be stored. They say so themselves. */
export const tooLongTexts = (terms: PartnerTerms): string[] =>
  TEXTS.filter((field) => excessOf(terms[field] ?? "", LONGEST.external_partners[field]) > 0);

interface PartnerTermsFieldsProps {
  terms: PartnerTerms;
  /** The one that `terms` names, as far as it is stored. */
  organization?: Organization | null;
  businessKeys: string[];
  labels: { organization: Text; splits: Text };
  onChoose(change: Partial<PartnerTerms>): void;
  onType(change: Partial<PartnerTerms>): void;
  /** A text field was left, with its text trimmed. */
  onLeave(change: Partial<PartnerTerms>): void;
}

export function PartnerTermsFields(props: PartnerTermsFieldsProps) {
  const { terms, organization, businessKeys, labels, onChoose, onType, onLeave } = props;
  const t = useConsoleText();
  const optionsOf = useOptions();
  const linked = terms.business_keys;

  const textOf = (field: (typeof TEXTS)[number]) => ({
    maxLength: LONGEST.external_partners[field],
    value: terms[field] ?? "",
    onChange: ({ target }: { target: { value: string } }) => onType({ [field]: target.value || null }),
    onBlur: () => onLeave({ [field]: blankToNull(terms[field]) }),
  });

  return (
    <>
      <FieldPair stacksOnPhone>
        <Field label={t(texts.role)}>
          <Select
            options={optionsOf(PARTNER_ROLES)}
            value={terms.role}
            onValueChange={(role) => onChoose({ role })}
          />
        </Field>
        <Field label={t(labels.organization)}>
          <OrganizationField
            value={terms.organization_id}
            stored={organization}
            onChoose={(organization_id) => onChoose({ organization_id })}
          />
        </Field>
        <Field label={t(texts.email)}>
          <Input inputMode="email" {...textOf("contact_email")} />
        </Field>
        <Field label={t(texts.phone)}>
          <Input type="tel" {...textOf("contact_phone")} />
        </Field>
      </FieldPair>
      <fieldset className="min-w-0 text-muted text-sm">
        <legend className="mb-1.5 font-medium">{t(labels.splits)}</legend>
        <ChipRow wrap>
          {businessKeys.map((key) => (
            <Chip
              key={key}
              selected={linked.includes(key)}
              onClick={() => onChoose({ business_keys: toggled(linked, key) })}
            >
              {key}
            </Chip>
          ))}
          {businessKeys.length === 0 && t(texts.noKeys)}
        </ChipRow>
      </fieldset>
      <Field label={t(texts.notes)}>
        <Textarea rows={2} {...textOf("notes")} />
      </Field>
    </>
  );
}
