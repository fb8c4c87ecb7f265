/*
 * Shows the screen where the mailed code is typed in. It keeps no state itself: the digits, the
 * busy flags and the cooldown come from emailCode, while the address and the change of screen come
 * from registration. Submitting the form runs verify, and the lower button runs resend, which
 * mails again for the kind of sign-up chosen before.
 */
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { CodeInput } from "@/ui/forms/CodeInput";
import { Form } from "@/ui/forms/Form";
import { CardStep } from "../../frame/CardStep";
import { texts } from "../texts";
import type { EmailCode } from "../useEmailCode";
import type { Registration } from "../useRegistration";

interface CodeStepProps {
  registration: Registration;
  emailCode: EmailCode;
  footer: ReactNode;
}

export function CodeStep({ registration, emailCode, footer }: CodeStepProps) {
  const t = useText();
  // sending is a kind or null, hence the null test below. The length test only counts characters:
  // "12a456" enables the button, and verify then rejects it with a toast.
  const { code, setCode, verify, verifying, sending, cooldown, resend } = emailCode;
  return (
    <CardStep
      title={t(texts.code.title)}
      description={
        <>
          {t(texts.code.sentTo)}
          <strong className="font-medium text-fg">{registration.email}</strong>
        </>
      }
      backLabel={t(texts.code.back)}
      onBack={() => registration.show("auth_method_select")}
    >
      <Form className="gap-5" onSubmit={verify}>
        <CodeInput
          autoFocus
          placeholder="••••••"
          aria-label={t(texts.code.title)}
          className="self-center"
          value={code}
          onValueChange={setCode}
        />
        <Button type="submit" size="lg" disabled={code.length < 6} loading={verifying}>
          {t(texts.code.verify)}
        </Button>
      </Form>
      <Button
        variant="link"
        size="sm"
        className="self-center tabular-nums"
        disabled={cooldown > 0}
        loading={sending !== null}
        onClick={resend}
      >
        {t(cooldown > 0 ? texts.wait.resendIn(cooldown) : texts.code.resend)}
      </Button>
      {footer}
    </CardStep>
  );
}
