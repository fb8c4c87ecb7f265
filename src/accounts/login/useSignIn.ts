import { useExclusive } from "@/core/async/useExclusive";
import { supabase } from "@/core/backend/client";
import { explainFailure } from "@/core/backend/explainFailure";
import { isSyntheticEmail } from "@/core/identity/isSyntheticEmail";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { isNative } from "@/platform/native/bridge";
import { toast } from "@/ui/overlays/lazyToast";
import { plainIdentifier } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { isBiometricLoginEnabled } from "../biometric/availability";
import { resolveAccount } from "../identifier/api";
import { resendSignupMail } from "../verification/api";
import { resendTexts } from "../verification/resendTexts";
import { explainUnsent } from "../verification/sentCodes";
import { signInWithPassword } from "./api";
import { signInRefusals, texts } from "./texts";

/** Long enough to look into the mailbox first. */
const OFFER_MS = 15_000;

/** The two ways to sign in. Each reports its own outcome in a toast. */
export function useSignIn(
  onSuccess: () => void,
  onCodeMailed: () => void,
  onTextWanted: (number: string) => void,
) {
  const t = useText();
  const [passwordBusy, runPassword] = useExclusive();
  const [biometricBusy, runBiometric] = useExclusive();

  function succeed() {
    toast.success(t(texts.welcomeBack));
    onSuccess();
  }

  async function sendMailAgain(email: string) {
    const { error } = await resendSignupMail(email);
    const unsent = explainUnsent(error, email);
    if (unsent) return toast.error(t(resendTexts.resendFailed), { description: unsent });
    toast.success(t(resendTexts.resent));
  }

  async function mailCode(email: string, thenBind = false) {
    try {
      const { mailSignInCode } = await import("../register/mailCode");
      if (await mailSignInCode(email, thenBind)) onCodeMailed();
    } catch (error) {
      // On a bad connection this module may not arrive.
      toast.error(t(texts.failed), { description: explainFailure(error) });
    }
  }

  const withPassword = (typed: string, password: string) =>
    runPassword(async () => {
      const identifier = plainIdentifier(typed);
      // Whoever signed up with a code has no password.
      const offerCode = {
        duration: OFFER_MS,
        action: identifier.includes("@")
          ? { label: t(texts.mailCode), onClick: () => mailCode(identifier) }
          : { label: t(texts.textCode), onClick: () => onTextWanted(identifier) },
      };
      if (!identifier) return toast.error(t(texts.incomplete));
      if (!password) return toast.error(t(texts.incomplete), offerCode);
      const isReplaced = supabase.auth.watchSignIns();
      const { data: account, error: failure } = await resolveAccount(identifier, password);
      if (isReplaced()) return;
      if (failure) return toast.error(t(texts.failed), { description: explainFailure(failure) });
      if (!account.exists) {
        return toast.error(t(texts.notFound), { description: t(texts.checkIdentifier), ...offerCode });
      }
      const { login, masked_email } = account;
      if (!login) {
        // Only an account that was opened by text has no address.
        const offer = !masked_email && offerCode;
        return toast.error(t(texts.failed), { description: t(texts.wrongPassword), ...offer });
      }
      const { data, error } = await signInWithPassword(login, password);
      if (error?.code === "email_not_confirmed") {
        return toast.error(t(texts.unverified), {
          description: t(texts.followLink),
          duration: OFFER_MS,
          action: { label: t(texts.sendAgain), onClick: () => sendMailAgain(login) },
        });
      }
      if (error) {
        const offer = error.code === "invalid_credentials" && identifier.includes("@") && offerCode;
        return toast.error(t(texts.failed), {
          description: explainFailure(error, signInRefusals),
          ...offer,
        });
      }
      if (isBiometricLoginEnabled()) {
        import("../biometric/deviceBinding")
          .then(({ learnPassword }) => learnPassword(data.user.id, { loginEmail: login, password }))
          .catch(() => console.warn("[accounts/login] the password was not remembered"));
      }
      succeed();
    });

  /** For an account that this device knows no password of, or none that still holds. Perhaps nobody ever chose one. */
  function otherWayInto(address: string) {
    // The identity check binds an account that has only a phone under a made-up address.
    const email = address.endsWith(`@${settings.phoneEmailDomain}`) ? "" : address;
    if (isSyntheticEmail(email)) return null;
    const ofEmail = isBiometricLoginEnabled() ? texts.biometricOutdated : texts.usePassword;
    return {
      duration: OFFER_MS,
      description: t(email ? ofEmail : texts.biometricOfPhone),
      action: email
        ? { label: t(texts.mailCode), onClick: () => mailCode(email, true) }
        : { label: t(texts.textCode), onClick: () => onTextWanted("") },
    };
  }

  /** For somebody else in a household, whose account the browser has forgotten or never knew. */
  const otherPasskey = () =>
    isBiometricLoginEnabled() &&
    !isNative() && {
      duration: OFFER_MS,
      action: { label: t(texts.otherAccount), onClick: () => withBiometric(true) },
    };

  const withBiometric = (another = false) =>
    runBiometric(async () => {
      try {
        const { signInWithBiometric } = await import("../biometric/biometric");
        let lockedOut: string | undefined;
        const signedIn = await signInWithBiometric((email) => (lockedOut = email), another);
        if (signedIn) return succeed();
        toast.error(t(texts.biometricRefused), {
          description: t(texts.usePassword),
          ...(lockedOut === undefined ? otherPasskey() : otherWayInto(lockedOut)),
        });
      } catch (error) {
        toast.error(t(texts.biometricBroke), {
          description: explainFailure(error),
        });
      }
    });

  return { passwordBusy, withPassword, biometricBusy, withBiometric };
}
