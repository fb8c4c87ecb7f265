/*
 * Shows the entries for a last look and offers the button that submits the registration. It reads
 * the wizard and changes nothing until its action calls wizard.submit. With a theme that shows
 * flags, the stored code appears behind its flag; otherwise the free text stands alone. An empty
 * bio is shown as a dash, and a missing knowledge base is only reported and doesn't block the
 * step.
 */
import { useText } from "@/core/language/useText";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { flagForCountryCode } from "../contestant/flag";
import { termOf } from "../theme/theme";
import { RegistrationStepCard } from "./RegistrationStepCard";
import { texts } from "./texts";
import type { Wizard } from "./useWizard";

export function ConfirmStep({ wizard }: { wizard: Wizard }) {
  const t = useText();
  const { theme, entries } = wizard;
  return (
    <RegistrationStepCard
      wizard={wizard}
      title={texts.confirmTitle}
      action={{ label: texts.submit(theme), busyLabel: texts.submitting, run: wizard.submit }}
    >
      <DetailList>
        <Detail label={t(texts.name)}>{entries.name}</Detail>
        <Detail label={t(termOf(theme, "attribute_label"))}>
          {theme.show_country_flag && `${flagForCountryCode(entries.attribute)} `}
          {entries.attribute}
        </Detail>
        <Detail label={t(texts.number)}>{entries.number}</Detail>
        <Detail label="Bio">{entries.bio || "—"}</Detail>
        <Detail label="KB">{wizard.hasKnowledgeBase ? "✅" : "❌"}</Detail>
      </DetailList>
    </RegistrationStepCard>
  );
}
