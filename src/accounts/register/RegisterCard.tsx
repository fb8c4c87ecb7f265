/*
 * Shows one step of the sign-up at a time. useRegistration holds the state, and its screen decides
 * which step is drawn; the steps get the same registration object, through which they read the
 * draft and move to another screen. The card itself only adds the footer and passes the host's
 * callbacks to the steps that use them.
 */
import { useText } from "@/core/language/useText";
import { SwitchLine } from "../frame/CardStep";
import { StatusPanel } from "../frame/StatusPanel";
import { VerifiedElsewhere } from "../verification/VerifiedElsewhere";
import { BiometricStep } from "./steps/BiometricStep";
import { CodeStep } from "./steps/CodeStep";
import { EmailStep } from "./steps/EmailStep";
import { LinkWaitStep } from "./steps/LinkWaitStep";
import { MethodStep } from "./steps/MethodStep";
import { PasswordStep } from "./steps/PasswordStep";
import { texts } from "./texts";
import { useEmailCode } from "./useEmailCode";
import { useRegistration } from "./useRegistration";

interface RegisterCardProps {
  onSwitchToLogin: () => void;
  /** The verification link is on its way, for a host that waits in the card's place. */
  onRegistered?: (email: string) => void;
  /** Takes the place of the invite field. */
  initialRefCode?: string;
  onBack?: () => void;
}

/**
 * onBack reaches only the first screen, since later steps go back within the card. onRegistered
 * reaches only the password step.
 */
export function RegisterCard({ onSwitchToLogin, onRegistered, initialRefCode, onBack }: RegisterCardProps) {
  const t = useText();
  const registration = useRegistration(initialRefCode);
  // Called here and not in a step, so that MethodStep and CodeStep share one state, which outlives
  // the change from one to the other.
  const emailCode = useEmailCode(registration);
  const footer = (
    <SwitchLine question={t(texts.haveAccount)} action={t(texts.signIn)} onClick={onSwitchToLogin} />
  );

  // There is no default case: a new screen needs its own case, or the card would draw nothing for
  // it.
  switch (registration.screen) {
    case "enter_email":
      return <EmailStep registration={registration} onBack={onBack} footer={footer} />;
    case "bio_register_form":
      return <BiometricStep registration={registration} footer={footer} />;
    case "auth_method_select":
      return <MethodStep registration={registration} emailCode={emailCode} />;
    case "verify_otp_code":
      return <CodeStep registration={registration} emailCode={emailCode} footer={footer} />;
    case "form":
      return <PasswordStep registration={registration} onRegistered={onRegistered} footer={footer} />;
    case "verify_pending":
      return <LinkWaitStep registration={registration} footer={footer} />;
    // No footer here, because the step has its own way to the sign-in, through the same callback.
    case "verified_elsewhere":
      return <VerifiedElsewhere email={registration.email} onSignIn={onSwitchToLogin} />;
    // This panel and the one for just_verified offer nothing to press, so they last until the
    // registration itself changes the screen or the host takes the card away.
    case "webauthn_pending":
      return (
        <StatusPanel
          emblem={
            <span aria-hidden className="animate-pulse">
              🔐
            </span>
          }
          title={t(texts.binding.title)}
        >
          <p>{t(texts.binding.line)}</p>
        </StatusPanel>
      );
    case "just_verified":
      return (
        <StatusPanel
          tone="success"
          emblem={
            <span aria-hidden className="animate-pop-in">
              🎉
            </span>
          }
          title={t(texts.welcome.title)}
        >
          <p>{t(texts.welcome.line)}</p>
        </StatusPanel>
      );
  }
}
