import { useState } from "react";
import { toast } from "sonner";
import { useDeed } from "@/core/deeds/useDeed";
import { reloadMyOrganizations } from "@/core/identity/useMyOrganizations";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Alert } from "@/ui/content/Alert";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Section } from "@/ui/frame/Section";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { useConsoleText } from "../panelKit/useConsoleText";
import { type Application, type Founder, newOrganization } from "./api";
import { CountryField } from "./CountryField";
import { requiredDocuments } from "./documents";
import { OrgKycDocumentRow } from "./OrgKycDocumentRow";
import { refusals, texts } from "./texts";
import { useApplication } from "./useApplication";

function firstMistake({ name, countryCode, documents }: Application, agreed: boolean) {
  if (!name) return texts.nameLength;
  if (!countryCode) return texts.selectCountry;
  if (requiredDocuments(countryCode).some(({ key }) => !documents[key])) return texts.uploadAll;
  return agreed ? null : texts.agreeFirst;
}

interface OrgUpgradeFormProps {
  founder: Founder;
  onOwned(org: Founder["owned"]): void;
}

export function OrgUpgradeForm({ founder, onOwned }: OrgUpgradeFormProps) {
  const t = useConsoleText();
  const { application, setEntered } = useApplication(founder);
  const { name, countryCode, documents } = application;
  const enter = (changes: Partial<Application>) => setEntered((others) => ({ ...others, ...changes }));
  const [agreed, setAgreed] = useState(false);

  const upgrade = useDeed(newOrganization(), {
    refusals,
    onRefused({ reason, code }) {
      toast.error(t(texts.failed), { description: reason });
      // Another tab has removed one of them.
      if (code === "documents_missing") enter({ documents: {} });
    },
    async onDone({ org, isNew }) {
      if (isNew) toast.success(t(texts.created));
      else toast.info(t(texts.ownsOne));
      await reloadMyOrganizations();
      onOwned(org);
    },
  });

  function submit() {
    const trimmed = { ...application, name: name.trim() };
    const mistake = firstMistake(trimmed, agreed);
    if (mistake) toast.error(t(mistake));
    else upgrade.mutate(trimmed);
  }

  return (
    <Form onSubmit={submit}>
      {!founder.isEligible && (
        <Alert
          variant="destructive"
          action={
            <ButtonLink variant="link" size="sm" className="text-danger" to="/home/me/kyc">
              {t(texts.verify)}
            </ButtonLink>
          }
        >
          {t(texts.notEligible)}
        </Alert>
      )}
      <Alert variant="accent" role="note">
        {t(texts.about)}
      </Alert>
      <fieldset disabled={!founder.isEligible || upgrade.isPending} className="flex min-w-0 flex-col gap-5">
        <Field label={t(texts.name)}>
          <Input
            maxLength={LONGEST.organizations.org_name}
            placeholder={t(texts.namePlaceholder)}
            value={name}
            onChange={(event) => enter({ name: event.target.value })}
          />
        </Field>
        <CountryField code={countryCode} onChange={(chosen) => enter({ countryCode: chosen })} />
        <Section title={t(texts.documents)} description={t(texts.documentsNote)}>
          {requiredDocuments(countryCode).map((document) => (
            <OrgKycDocumentRow
              key={document.key}
              userId={founder.userId}
              document={document}
              stored={documents[document.key]}
              onChange={(stored) =>
                setEntered((entered) => ({
                  ...entered,
                  documents: { ...entered.documents, [document.key]: stored },
                }))
              }
            />
          ))}
        </Section>
        <Checkbox
          label={<span className="text-sm">{t(texts.terms)}</span>}
          checked={agreed}
          onCheckedChange={setAgreed}
        />
        <Button type="submit" size="lg" block loading={upgrade.isPending}>
          {t(texts.submit)}
        </Button>
      </fieldset>
    </Form>
  );
}
