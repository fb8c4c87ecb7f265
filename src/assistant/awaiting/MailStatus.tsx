/*
 * Polls for the email's verification and offers ways out when it does not arrive. While polling
 * runs, a spinner turns; once it has timed out, a button for checking by hand takes over. The help
 * row opens on demand with resending, changing the address and a hint about spam. What happens
 * next is left to the parent through the callbacks.
 */
import { useState } from "react";
import { useEmailVerificationPoll } from "@/accounts/verification/useEmailVerificationPoll";
import { useMailResend } from "@/accounts/verification/useMailResend";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { Spinner } from "@/ui/frame/Spinner";
import type { CompanionLanguage } from "../companion/language";
import { texts } from "./texts";

/**
 * The panel around this component takes the same props and passes them straight on, so a field
 * added here reaches both.
 */
export interface MailStatusProps {
  lang: CompanionLanguage;
  email: string;
  /**
   * Handed to the poll, which reports a verified address through it.
   */
  onVerified: () => void;
  onChangeEmail: () => void;
  /**
   * For a user who already has an account. It is separate from `onVerified` and can be used at any
   * time while waiting.
   */
  onSignIn: () => void;
}

/** Watches for the verification, and helps with a mail that does not come. */
export function MailStatus({ lang, email, onVerified, onChangeEmail, onSignIn }: MailStatusProps) {
  // `timedOut` switches the card from waiting to asking: it removes the spinner and brings in the
  // button that calls `checkNow`.
  const { timedOut, checking, checkNow } = useEmailVerificationPoll(email, onVerified);
  const [helpOpen, setHelpOpen] = useState(false);
  // Nothing sets this back to false. Closing the help hides the hint, and opening it again shows
  // the hint at once.
  const [spamHint, setSpamHint] = useState(false);
  // `cooldown` counts in seconds. Above zero it disables the button and is added to its label, so
  // 30 reads "Resend (30s)"; at zero the label stands alone.
  const { cooldown, resending, resend } = useMailResend(email, {
    words: { resent: texts.onItsWay[lang], failed: texts.resendFailed[lang] },
  });

  return (
    <Card variant="inset" padding="sm" className="flex shrink-0 flex-col gap-2">
      <div className="flex items-center gap-2">
        {!timedOut && <Spinner size="sm" />}
        <p className="min-w-0 flex-1 text-muted text-xs">{texts.waiting[lang]}</p>
        <Button
          variant="link"
          size="sm"
          className="text-xs"
          aria-expanded={helpOpen}
          onClick={() => setHelpOpen(!helpOpen)}
        >
          {texts.help[lang]}
        </Button>
      </div>
      {helpOpen && (
        <div className="flex animate-fade-in flex-wrap gap-1.5 *:grow">
          <Button
            variant="soft"
            size="sm"
            className="tabular-nums"
            loading={resending}
            disabled={cooldown > 0}
            onClick={resend}
          >
            {texts.resend[lang]}
            {cooldown > 0 && ` (${cooldown}s)`}
          </Button>
          <Button variant="secondary" size="sm" className="px-2.5" onClick={onChangeEmail}>
            {texts.changeEmail[lang]}
          </Button>
          <Button variant="secondary" size="sm" onClick={() => setSpamHint(true)}>
            {texts.spam[lang]}
          </Button>
        </div>
      )}
      {helpOpen && spamHint && <p className="text-center text-muted text-xs">{texts.spamHint[lang]}</p>}
      {timedOut && (
        <Button size="sm" loading={checking} onClick={() => checkNow()}>
          {texts.checkNow[lang]}
        </Button>
      )}
      <p className="text-muted text-xs">
        {texts.haveAccount[lang]}
        <Button variant="link" size="sm" className="text-xs" onClick={onSignIn}>
          {texts.signIn[lang]}
        </Button>
      </p>
    </Card>
  );
}
