/*
 * Frames one step of the livestream wizard: its number, its question, the fields passed in as
 * children, and the buttons to go back and on. Going on is left to the caller through onSubmit,
 * whereas going back is done here, by lowering the task's current step.
 */
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Form } from "@/ui/forms/Form";
import { PanelStrip } from "../tasks/PanelFrame";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { texts } from "./texts";

interface WizardStepProps {
  step: number;
  question: string;
  /**
   * Replaces the label "Next" on the submit button, as the last step does.
   */
  action?: string;
  /**
   * Set by the caller while its answer is being stored. It blocks going back too, so that the two
   * updates do not cross.
   */
  busy: boolean;
  disabled?: boolean;
  onSubmit: () => void;
  children: ReactNode;
}

export function WizardStep({ step, question, action, busy, disabled, onSubmit, children }: WizardStepProps) {
  const t = useText();
  const { updateTaskState } = useTaskMode();
  return (
    <PanelStrip label={question}>
      <header>
        <p className="text-muted text-xs tabular-nums">{t(texts.step(step))}</p>
        <h2 className="font-semibold">{question}</h2>
      </header>
      <Form onSubmit={onSubmit}>
        {children}
        <div className="flex gap-2 *:flex-1">
          {step > 1 && (
            <Button
              variant="secondary"
              disabled={busy}
              onClick={() => updateTaskState({ current_step: step - 1 })}
            >
              {t(texts.back)}
            </Button>
          )}
          <Button type="submit" loading={busy} disabled={disabled}>
            {action ?? t(texts.next)}
          </Button>
        </div>
      </Form>
    </PanelStrip>
  );
}
