/*
 * Signs up with an email address and a password, then moves to the screen that waits for the
 * mailed link. The fields write to the shared registration draft, so they keep their content when
 * the visitor changes screens. submit checks the input, sends the sign-up and sorts the outcome.
 * Failures that stop it end in a toast with the form still open.
 */
import { type ReactNode, useRef } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { PasswordInput } from "@/ui/forms/PasswordInput";
import { CardStep } from "../../frame/CardStep";
import { resendSignupMail } from "../../verification/api";
import { explainUnsent } from "../../verification/sentCodes";
import { signUp } from "../api";
import { keepInviteCode } from "../inviteCode";
import { newSignupKey } from "../signupKey";
import { explainLongPassword, MIN_PASSWORD_LENGTH } from "../signupRules";
import { texts } from "../texts";
import type { Registration } from "../useRegistration";
import { EmailField, InviteField } from "./fields";

interface PasswordStepProps {
  registration: Registration;
  onRegistered?: (email: string) => void;
  footer: ReactNode;
}

export function PasswordStep({ registration, onRegistered, footer }: PasswordStepProps) {
  const t = useText();
  const [busy, run] = useExclusive();
  const { email, draft, field } = registration;
  /** A repeat after a lost reply is the same sign-up. With another password it is not, whose first one would stand. */
  const attempt = useRef({ of: "", key: "" });

  async function submit() {
    if (!email.includes("@")) return toast.error(t(texts.invalid.email));
    if (draft.password.length < MIN_PASSWORD_LENGTH) return toast.error(t(texts.form.shortPassword));
    const tooLong = explainLongPassword(draft.password);
    if (tooLong) return toast.error(tooLong);

    keepInviteCode(registration.inviteCode);
    const of = JSON.stringify([email, draft.password]);
    // The first submit always gets a key, as no JSON array equals the initial empty string. A
    // changed display name or invite code alone keeps the old key.
    if (attempt.current.of !== of) attempt.current = { of, key: newSignupKey() };
    // A name of nothing but spaces becomes undefined and is not sent as an empty one.
    const { error, taken } = await signUp(email, draft.password, {
      display_name: draft.displayName.trim() || undefined,
      signup_key: attempt.current.key,
    });
    // A taken address gets its mail again. If signUp gave no error, the wait screen follows even
    // when that mail is refused; if both failed, the toast says the address is registered.
    if (taken) {
      const resend = await resendSignupMail(email);
      // Where the backend hid that the address is taken, a refused resend must not give it away.
      if (error && resend.error)
        return toast.error(t(texts.form.taken), { description: explainFailure(resend.error) });
    } else {
      // What decides is whether explainUnsent returns a text, not whether there is an error.
      // Without a text the sign-up goes on to the wait screen.
      const unsent = explainUnsent(error, email);
      if (unsent) return toast.error(t(texts.failed), { description: unsent });
    }
    registration.show("verify_pending");
    onRegistered?.(email);
  }

  return (
    <CardStep
      title={t(texts.form.title)}
      backLabel={t(texts.form.back)}
      onBack={() => registration.show("auth_method_select")}
    >
      <Form className="gap-3" onSubmit={() => run(submit)}>
        <EmailField registration={registration} />
        <PasswordInput
          required
          autoFocus
          autoComplete="new-password"
          aria-label={t(texts.form.password)}
          placeholder={t(texts.form.password)}
          {...field("password")}
        />
        <Input
          autoComplete="nickname"
          aria-label={t(texts.form.name)}
          placeholder={t(texts.form.name)}
          {...field("displayName")}
        />
        <InviteField registration={registration} />
        <Button type="submit" size="lg" className="mt-1" loading={busy}>
          {t(texts.form.submit)}
        </Button>
      </Form>
      {footer}
    </CardStep>
  );
}
