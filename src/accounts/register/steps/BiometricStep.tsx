/*
 * Signs a visitor up with an email address or phone number and binds the account to this device.
 * submit checks the draft, keeps the invite code, and hands the rest to signUpWithBiometric, whose
 * outcome decides between a message, another screen and the end of the registration. Input lives
 * in the registration's draft and not in this component, so it is still there when the user
 * changes steps or tries again.
 */
import type { ReactNode } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { holdSignUp } from "@/core/auth/signUpUnderWay";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { PasswordInput } from "@/ui/forms/PasswordInput";
import { useNavigate } from "@/ui/frame/useNavigate";
import { plainIdentifier } from "../../../../supabase/functions/_shared/catalogues/plainDigits";
import { isBiometricSupported } from "../../biometric/availability";
import { CardStep } from "../../frame/CardStep";
import { signUpWithBiometric } from "../biometricSignup";
import { keepInviteCode } from "../inviteCode";
import { explainLongPassword, isContact, MIN_PASSWORD_LENGTH } from "../signupRules";
import { texts } from "../texts";
import type { Registration } from "../useRegistration";
import { InviteField } from "./fields";

const { biometric } = texts;

/**
 * Gives the tip for phone users more time on screen, as it carries a second sentence.
 */
const READING_MS = 12_000;

/**
 * The form calls holdSignUp as submit starts and runs what that returns once submit settles,
 * whatever the result. SignUpView leaves the page when there is an account and no sign-up under
 * way, so without the hold the new session could take this card away before the device is bound.
 */
export function BiometricStep({ registration, footer }: { registration: Registration; footer: ReactNode }) {
  const t = useText();
  const navigate = useNavigate();
  const [busy, run] = useExclusive();
  const { draft, field } = registration;
  const { contactKind, optionalPassword: typedPassword } = draft;

  // Works on the draft of the render that started it, so edits made while it waits change neither
  // the request nor the messages after it. The checks go first because nothing has been stored or
  // sent by then.
  async function submit() {
    const contact = plainIdentifier(draft.contact);
    if (!isContact(contactKind, contact)) return toast.error(t(texts.invalid[contactKind]));
    // The password is optional: an empty one passes, and signUpWithBiometric uses a random one in
    // its place.
    if (typedPassword && typedPassword.length < MIN_PASSWORD_LENGTH)
      return toast.error(t(biometric.shortPassword));
    // The minimum counts characters but the maximum counts UTF-8 bytes: 25 Chinese characters take
    // 75 bytes, as much as 75 plain letters.
    const tooLong = explainLongPassword(typedPassword);
    if (tooLong) return toast.error(tooLong);
    if (!isBiometricSupported())
      return toast.error(t(biometric.unsupported), { description: t(biometric.useEmail) });

    // Has to come before the sign-up, which reads the waiting code and sends it along with the new
    // account. An empty field leaves a code that already waits in place.
    keepInviteCode(registration.inviteCode);
    const displayName = draft.displayName.trim();
    const outcome = await signUpWithBiometric({
      contactKind,
      contact,
      typedPassword,
      displayName,
    });
    switch (outcome.status) {
      case "taken":
        return toast.error(t(biometric.taken));
      case "failed":
        return toast.error(t(texts.failed), { description: outcome.message });
      // The account waits for its mail. A phone number signs up under a synthetic address, so its
      // user can only be told; an email user goes on to the choice of method, with the address
      // filled in.
      case "no_session":
        if (contactKind === "phone") return toast.error(t(biometric.noSession));
        registration.edit({ email: contact });
        registration.show("auth_method_select");
        return toast(t(biometric.begun));
      // Trying again can go on with an account that was already made: a random password was kept
      // on the device to reopen it, and a typed one signs in when the address turns out to be
      // taken.
      case "not_bound":
        return toast.error(t(biometric.notBound), { description: t(biometric.retry) });
      case "bound":
        toast.success(t(biometric.bound));
        // Awaited while the sign-up is still held, so the registration ends before the host may
        // leave the page.
        await registration.finish();
        // Only now, since the end of a sign-up leads to a page of its own.
        if (!typedPassword) {
          const action = { label: t(biometric.setPassword), onClick: () => navigate("/home/settings") };
          const reason = { description: t(biometric.phoneGetsNoCodes), duration: READING_MS };
          // For an email contact the spread of false adds nothing, so that tip shows without a
          // description and for the usual time.
          toast(t(biometric.passwordTip), { action, ...(contactKind === "phone" && reason) });
        }
    }
  }

  return (
    <CardStep
      title={t(biometric.title)}
      description={t(biometric.note)}
      onBack={() => registration.show("enter_email")}
    >
      <Form className="gap-3" onSubmit={() => run(() => submit().finally(holdSignUp()))}>
        <SegmentedControl
          label={t(biometric.contactKind)}
          value={contactKind}
          onValueChange={(kind) => registration.edit({ contactKind: kind })}
          options={[
            { value: "email", label: `📧 ${t(texts.email)}` },
            { value: "phone", label: `📱 ${t(biometric.phone)}` },
          ]}
        />
        <Input
          required
          type={contactKind === "email" ? "email" : "tel"}
          autoComplete={contactKind === "email" ? "email" : "tel"}
          aria-label={t(biometric.contact[contactKind])}
          placeholder={t(biometric.contact[contactKind])}
          {...field("contact")}
        />
        <InviteField registration={registration} />
        <PasswordInput
          autoComplete="new-password"
          aria-label={t(biometric.password)}
          placeholder={t(biometric.password)}
          className="[&_::placeholder]:text-sm"
          {...field("optionalPassword")}
        />
        {contactKind === "phone" && (
          <p className="px-1 text-muted text-xs">{t(biometric.phoneGetsNoCodes)}</p>
        )}
        <Button type="submit" size="lg" className="mt-1" loading={busy}>
          {t(biometric.submit)}
        </Button>
      </Form>
      {footer}
    </CardStep>
  );
}
