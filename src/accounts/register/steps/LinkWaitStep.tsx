/*
 * Keeps the visitor company until the link in the sign-up mail has been opened.
 * useVerificationWait does the waiting and the resending, and gets goOn as the way onwards. While
 * it polls, a spinner line stands where the button for a manual check is otherwise. Changing the
 * address leads back to the password form, whose draft is still held by the registration.
 */
import { MailCheck } from "lucide-react";
import type { ReactNode } from "react";
import { currentSession } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Spinner } from "@/ui/frame/Spinner";
import { StatusPanel } from "../../frame/StatusPanel";
import { useVerificationWait } from "../../verification/useVerificationWait";
import { texts } from "../texts";
import type { Registration } from "../useRegistration";

interface LinkWaitStepProps {
  registration: Registration;
  footer: ReactNode;
}

export function LinkWaitStep({ registration, footer }: LinkWaitStepProps) {
  const t = useText();
  const { email, show, finishVerified } = registration;
  // goOn is a function declaration further down, so it is hoisted and can be passed here already.
  const { polling, checking, check, cooldown, resending, resend } = useVerificationWait(email, goOn);

  // A link that was opened in another browser brings no session here.
  async function goOn() {
    // The session has to be looked up first. Without one, finishVerified would still show the
    // welcome, while registerSignedInUser would skip registering the account.
    if (await currentSession()) return finishVerified();
    show("verified_elsewhere");
  }

  return (
    <StatusPanel
      emblem={<MailCheck aria-hidden className="size-9" />}
      title={t(texts.wait.title)}
      actions={
        <>
          {polling ? (
            <p className="flex min-h-11 items-center justify-center gap-2 text-muted text-sm">
              <Spinner size="sm" />
              {t(texts.wait.waiting)}
            </p>
          ) : (
            <Button loading={checking} onClick={check}>
              {t(texts.wait.check)}
            </Button>
          )}
          <Button
            variant="secondary"
            className="tabular-nums"
            disabled={cooldown > 0}
            loading={resending}
            onClick={resend}
          >
            {t(cooldown > 0 ? texts.wait.resendIn(cooldown) : texts.wait.resend)}
          </Button>
          <Button variant="ghost" onClick={() => show("form")}>
            {t(texts.wait.changeEmail)}
          </Button>
          {footer}
        </>
      }
    >
      <p>
        {t(texts.wait.sentTo)}
        <strong className="wrap-anywhere font-medium text-fg">{email}</strong>
        {t(texts.wait.instructions)}
      </p>
    </StatusPanel>
  );
}
