/*
 * Picks the controls under the chat from the dialogue's current stage and wires them to the
 * dialogue's methods. It decides nothing itself: a method moves the stage, and the next render
 * shows the controls for it. Leaving the chat goes through onBack.
 */
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { MIN_PASSWORD_LENGTH } from "../../register/signupRules";
import { NewPasswordForm } from "../NewPasswordForm";
import { ReplyForm } from "./ReplyForm";
import type { RecoveryDialogue, Stage } from "./recoveryDialogue";
import { texts } from "./texts";

interface StageControlsProps {
  dialogue: RecoveryDialogue;
  stage: Stage;
  busy: boolean;
  onBack: () => void;
}

export function StageControls({ dialogue, stage, busy, onBack }: StageControlsProps) {
  const t = useText();
  // Each stage name has its case here; a new one without a case would leave the user with no
  // controls.
  switch (stage.name) {
    case "collect":
      return <ReplyForm placeholder={t(texts.identifier)} busy={busy} onSend={dialogue.reply} />;
    // The key grows with each answer, so every question mounts a fresh form and autoFocus applies
    // again. With two answers given, the placeholder asks for Q3.
    case "quiz":
      return (
        <ReplyForm
          key={stage.answers.length}
          autoFocus
          placeholder={t(texts.answer(stage.answers.length + 1))}
          busy={busy}
          onSend={dialogue.reply}
        />
      );
    // rejectEmail doesn't look at busy itself, so its disabled button is what keeps it from moving
    // the stage during a running step.
    case "confirm":
      return (
        <div className="grid grid-cols-2 gap-2">
          <Button disabled={busy} onClick={dialogue.confirmEmail}>
            {t(texts.confirm)}
          </Button>
          <Button variant="secondary" disabled={busy} onClick={dialogue.rejectEmail}>
            {t(texts.reject)}
          </Button>
          <Button
            variant="ghost"
            size="sm"
            className="col-span-2"
            disabled={busy}
            onClick={dialogue.chooseQuiz}
          >
            {t(texts.useQuiz)}
          </Button>
        </div>
      );
    // Only the password comes from this form; the token stays in the stage, where setPassword
    // finds it.
    case "passed":
      return (
        <NewPasswordForm
          minLength={MIN_PASSWORD_LENGTH}
          words={{
            password: t(texts.password),
            confirmation: t(texts.confirmation),
            submit: t(texts.setPassword),
            tooShort: t(texts.tooShort),
            mismatch: t(texts.mismatch),
          }}
          busy={busy}
          onSubmit={dialogue.setPassword}
        />
      );
    case "failed":
    case "not_found":
      return (
        <div className="grid grid-cols-2 gap-2">
          <Button onClick={dialogue.startOver}>{t(texts.tryAgain)}</Button>
          <Button variant="secondary" onClick={onBack}>
            {t(texts.backToSignIn)}
          </Button>
        </div>
      );
    case "sent":
    case "reset_done":
      return (
        <Button block onClick={onBack}>
          {t(texts.done)}
        </Button>
      );
  }
}
