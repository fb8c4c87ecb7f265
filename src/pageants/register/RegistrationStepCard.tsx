/*
 * Frames a wizard step with the title, progress, Back button and main button that the steps have
 * in common. The main button submits the form around the step's children, and submitting runs the
 * step's action or, without one, wizard.next. An action is therefore responsible for moving the
 * wizard on itself, as saveAnswers does after its upload.
 */
import { ArrowRight } from "lucide-react";
import { type ReactNode, useId } from "react";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card, CardTitle } from "@/ui/content/Card";
import { Progress } from "@/ui/content/Progress";
import { Form } from "@/ui/forms/Form";
import { Page } from "@/ui/frame/Page";
import { eventPath } from "../events/paths";
import { texts } from "./texts";
import type { Wizard } from "./useWizard";

/**
 * Shown as the total and used as the maximum of the progress bar. It is kept by hand, so adding a
 * step to STEPS in PageantRegisterPage means raising it here.
 */
const STEP_COUNT = 7;

interface RegistrationStepCardProps {
  wizard: Wizard;
  title: Text;
  /** The main button, if it does more than go on. */
  action?: { label: Text; busyLabel: Text; run(): void };
  /**
   * Disables the main button only; Back stays usable.
   */
  isBlocked?: boolean;
  children: ReactNode;
}

/** One step, within the wizard's header and buttons. */
export function RegistrationStepCard({
  wizard,
  title,
  action,
  isBlocked,
  children,
}: RegistrationStepCardProps) {
  const t = useText();
  // The main button sits in the footer, outside the form element, so this id is what ties them
  // together. Without it the button would submit nothing.
  const formId = useId();
  // While a request runs, isBusy also disables Back, so the user cannot leave the step halfway
  // through an upload.
  const { step, isBusy } = wizard;
  return (
    <Page
      title={t(texts.title(wizard.theme))}
      alwaysBackTo={eventPath(wizard.slug)}
      actions={
        <span className="pr-1.5 text-muted text-sm tabular-nums">
          {step}/{STEP_COUNT}
        </span>
      }
      toolbar={<Progress label={t(texts.progress)} value={step} max={STEP_COUNT} />}
      footer={
        <div className="flex gap-2">
          {step > 1 && (
            <Button variant="secondary" size="lg" disabled={isBusy} onClick={wizard.back}>
              {t(texts.back)}
            </Button>
          )}
          <Button
            type="submit"
            form={formId}
            size="lg"
            className="flex-1"
            disabled={isBlocked}
            loading={isBusy}
          >
            {t(action?.[isBusy ? "busyLabel" : "label"] ?? texts.next)}
            {!action && <ArrowRight aria-hidden className="size-4" />}
          </Button>
        </div>
      }
    >
      <Card>
        <Form id={formId} onSubmit={action?.run ?? wizard.next}>
          <CardTitle>{t(title)}</CardTitle>
          {children}
        </Form>
      </Card>
    </Page>
  );
}
