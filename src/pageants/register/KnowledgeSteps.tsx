/*
 * Renders the two wizard steps that collect text for the knowledge base: the numbered answers and
 * the optional supporting text. Both are controlled by the wizard: a keystroke goes through
 * wizard.enter, which stores the entries, and comes back as a new value. The main button runs
 * wizard.saveAnswers or wizard.saveSupportingText, which check the minimum lengths, since the text
 * boxes cap only the maximum.
 */
import { Eye } from "lucide-react";
import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { CardDescription } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Textarea } from "@/ui/forms/Textarea";
import { lengthOf } from "../../../supabase/functions/_shared/catalogues/lengthOf";
import { ANSWER_LENGTH, questionsOf, SUPPORTING_LENGTH } from "./entries";
import { RegistrationStepCard } from "./RegistrationStepCard";
import { texts } from "./texts";
import type { Wizard } from "./useWizard";

export function AnswersStep({ wizard }: { wizard: Wizard }) {
  const t = useText();
  const { answers } = wizard.entries;
  return (
    <RegistrationStepCard
      wizard={wizard}
      title={texts.answersTitle}
      action={{ label: texts.saveAnswers, busyLabel: texts.uploading, run: wizard.saveAnswers }}
    >
      <CardDescription>{t(texts.answersHint)}</CardDescription>
      <Alert variant="accent" icon={Eye}>
        {t(texts.answersArePublic)}
      </Alert>
      {questionsOf(wizard.theme).map((question, index) => {
        // The number counts from 1, as in the messages of faultInAnswers, so index 0 reads Q1. It
        // also keeps the key unique if two questions have the same wording.
        const label = `Q${index + 1}. ${question}`;
        const answer = answers[index] ?? "";
        return (
          <Field key={label} label={label} hint={`${lengthOf(answer)} / ${ANSWER_LENGTH.max}`}>
            <Textarea
              rows={3}
              maxLength={ANSWER_LENGTH.max}
              value={answer}
              onChange={(event) => wizard.enter({ answers: answers.with(index, event.target.value) })}
            />
          </Field>
        );
      })}
    </RegistrationStepCard>
  );
}

export function SupportingTextStep({ wizard }: { wizard: Wizard }) {
  const t = useText();
  const { supportingText } = wizard.entries;
  // Trims as saveSupportingText does, so text of spaces alone offers Skip, and pressing it goes on
  // without an upload.
  const label = supportingText.trim() ? texts.upload : texts.skip;
  return (
    <RegistrationStepCard
      wizard={wizard}
      title={texts.supportingTitle}
      action={{ label, busyLabel: texts.uploading, run: wizard.saveSupportingText }}
    >
      <Field label={t(texts.supportingHint)} hint={t(texts.supportingCount(lengthOf(supportingText)))}>
        <Textarea
          rows={10}
          maxLength={SUPPORTING_LENGTH.max}
          value={supportingText}
          onChange={(event) => wizard.enter({ supportingText: event.target.value })}
        />
      </Field>
    </RegistrationStepCard>
  );
}
