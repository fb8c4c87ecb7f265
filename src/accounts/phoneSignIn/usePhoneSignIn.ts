import { useState } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { digitsOf } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { fullNumberOf, lacksDialCode } from "../identity/phone/dialCodes";
import { phoneTexts } from "../identity/phone/texts";
import { registerAccount } from "../register/registerAccount";
import { signInByCode } from "../verification/api";
import { explainUnsent } from "../verification/sentCodes";
import { sendPhoneCode } from "./api";
import { phoneSignInRefusals, texts } from "./texts";

const FEWEST_PHONE_DIGITS = 6;
const FEWEST_CODE_DIGITS = 4;

interface Draft {
  step: "phone" | "otp";
  countryCode: string;
  phone: string;
  code: string;
}

/** `known` is what somebody has typed who says that they have an account. */
export function usePhoneSignIn(onDone: () => void, known?: string) {
  const t = useText();
  const [draft, setDraft] = useState<Draft>({
    step: "phone",
    countryCode: "+61",
    phone: known ?? "",
    code: "",
  });
  const [busy, run] = useExclusive();
  const edit = (changes: Partial<Draft>) => setDraft((current) => ({ ...current, ...changes }));
  const fullNumber = fullNumberOf(draft.countryCode, draft.phone);

  async function sendCode() {
    if (digitsOf(draft.phone).length < FEWEST_PHONE_DIGITS) return toast.error(t(texts.invalidPhone));
    if (lacksDialCode(fullNumber)) return toast.error(t(phoneTexts.whichCountry));
    const { error } = await sendPhoneCode(fullNumber, known === undefined);
    const unsent = explainUnsent(error, fullNumber, phoneSignInRefusals);
    if (unsent) return toast.error(t(texts.sendFailed), { description: unsent });
    edit({ step: "otp", code: "" });
    toast.success(t(texts.sent));
  }

  async function verify() {
    if (draft.code.length < FEWEST_CODE_DIGITS) return toast.error(t(texts.enterCode));
    // Afterwards the session is that of the phone's account.
    const { data, error } = await signInByCode({ phone: fullNumber }, draft.code);
    if (error) return toast.error(t(texts.verifyFailed), { description: explainFailure(error) });
    if (data.user) {
      await registerAccount(data.user).catch((failure) =>
        console.warn("[accounts/phoneSignIn] register-user failed:", failure),
      );
    }
    toast.success(t(known === undefined ? texts.linked : texts.welcomeBack));
    onDone();
    edit({ step: "phone", phone: "", code: "" });
  }

  return { ...draft, fullNumber, busy, edit, submit: () => run(draft.step === "phone" ? sendCode : verify) };
}
