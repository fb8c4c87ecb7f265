/*
 * Lists the KYC applications of institutions and lets an operator approve or reject those still
 * pending. Each row of applicationsQuery becomes a card with the company's submitted details and,
 * where one was given, its licence document. A pending card also has a notes field and decision
 * buttons, and the typed notes travel with the verdict through decideApplication.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import type { Text } from "@/core/language/text";
import { Badge } from "@/ui/content/Badge";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { Field } from "@/ui/forms/Field";
import { Textarea } from "@/ui/forms/Textarea";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { DecisionButtons } from "../panelKit/controls/buttons";
import { DocumentButton } from "../panelKit/controls/DocumentButton";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { blankToNull } from "../panelKit/display/figures";
import { MetaLine, RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { words } from "../panelKit/texts";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { type Application, applicationsQuery, decideApplication } from "./api";
import { texts } from "./texts";

/**
 * The search text joins all values of the company object with spaces, so a register or tax number
 * finds an application as well as a name does. The status and the notes lie outside that object
 * and are not searched.
 */
export default function InstitutionalKycPanel() {
  const t = useConsoleText();
  const applications = useQuery(applicationsQuery);
  return (
    <>
      <MetaLine>{t(texts.people)}</MetaLine>
      <QueryList
        cards
        query={applications}
        empty={texts.none}
        searchIn={({ company }) => Object.values(company).join(" ")}
      >
        {(application) => <ApplicationCard key={application.id} application={application} />}
      </QueryList>
    </>
  );
}

/**
 * Badge, buttons and notes field follow the stored status, so the card loses its controls when the
 * query delivers the decided row, not at the press of a button. Cards are keyed by application id,
 * which keeps half-typed notes with their own application when the list changes.
 */
function ApplicationCard({ application }: { application: Application }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  const { id, status, company } = application;
  const [notes, setNotes] = useState("");
  const decide = useConsoleAction({
    // Whatever stands in the notes field goes along with either verdict, after passing through
    // blankToNull.
    run: (approved: boolean) => decideApplication(id, approved, blankToNull(notes)),
    // The message depends on the verdict given to run; the returned rows play no part in it.
    done: (_rows, approved) => (approved ? texts.approved : words.rejected),
  });
  // Goes to DocumentButton as a path. Null, undefined or an empty string leaves the button out.
  const licence = company.company_registration_doc_url;
  // Any other status counts as decided: approved gets the secondary badge and whatever remains
  // gets the destructive one.
  const isPending = status === "pending";

  return (
    <RecordCard
      label={company.company_legal_name ?? id}
      title={
        <Badge variant={isPending ? "default" : status === "approved" ? "secondary" : "destructive"}>
          {status}
        </Badge>
      }
      aside={<MetaLine>{date(application.created_at, "timestamp")}</MetaLine>}
      actions={
        isPending && (
          <DecisionButtons busy={decide.isPending} approve={texts.approve} onDecide={decide.mutate} />
        )
      }
    >
      <DetailList>
        <LabeledValueRow label={texts.company} value={company.company_legal_name} />
        <LabeledValueRow label={texts.registration} value={company.company_register_number} />
        <LabeledValueRow label={texts.tax} value={company.tax_file_number} />
        <LabeledValueRow label={texts.address} value={company.company_legal_address} />
        <LabeledValueRow label={texts.notes} value={application.notes} />
      </DetailList>
      {licence && <DocumentButton label={texts.licence} path={licence} />}
      {isPending && (
        <Field label={t(texts.reviewNotes)} hint={t(words.onlyOperators)}>
          <Textarea
            rows={2}
            maxLength={LONGEST.institutional_kyc_applications.notes}
            value={notes}
            onChange={(event) => setNotes(event.target.value)}
          />
        </Field>
      )}
    </RecordCard>
  );
}

/**
 * Gives nothing for null, undefined or an empty string, so a company without a tax number has no
 * Tax # row instead of an empty one. The colon is added here and must stay out of the texts.
 */
function LabeledValueRow({ label, value }: { label: Text; value: string | null | undefined }) {
  const t = useConsoleText();
  return value ? <Detail label={`${t(label)}:`}>{value}</Detail> : null;
}
