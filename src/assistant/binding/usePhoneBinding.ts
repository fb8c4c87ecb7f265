/*
 * Keeps the draft of a phone binding and moves it from number to code. `sendCode` goes on to the
 * second step only if the request succeeded, and `verify` signs in, registers the account, reports
 * completion and resets the draft. A failure shows a toast and leaves the step as it was.
 */
import { useState } from "react";
import { toast } from "sonner";
import { registerAccount } from "@/accounts/register/registerAccount";
import { signInByCode } from "@/accounts/verification/api";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { sendPhoneCode } from "./api";
import { texts } from "./texts";

const FEWEST_PHONE_DIGITS = 6;
const FEWEST_CODE_DIGITS = 4;

interface Draft {
  step: "phone" | "otp";
  countryCode: string;
  phone: string;
  code: string;
}

export function usePhoneBinding(onDone: () => void) {
  const t = useText();
  const [draft, setDraft] = useState<Draft>({ step: "phone", countryCode: "+61", phone: "", code: "" });
  const [busy, run] = useExclusive();
  // Merges into the current draft and not the one this render saw, so edits made during a request
  // are kept.
  const edit = (changes: Partial<Draft>) => setDraft((current) => ({ ...current, ...changes }));
  // Spaces and signs are dropped: "412 345 678" with "+61" gives "+61412345678".
  const digits = draft.phone.replace(/\D/g, "");
  const fullNumber = draft.countryCode + digits;

  async function sendCode() {
    if (digits.length < FEWEST_PHONE_DIGITS) return toast.error(t(texts.invalidPhone));
    const { error } = await sendPhoneCode(fullNumber);
    if (error) return toast.error(t(texts.sendFailed), { description: explainFailure(error) });
    edit({ step: "otp" });
    toast.success(t(texts.sent));
  }

  async function verify() {
    if (draft.code.length < FEWEST_CODE_DIGITS) return toast.error(t(texts.enterCode));
    // Afterwards the session is that of the phone's account.
    const { data, error } = await signInByCode({ phone: fullNumber }, draft.code);
    if (error) return toast.error(t(texts.verifyFailed), { description: explainFailure(error) });
    // The sign-in has already succeeded here, so a failed registration is logged and does not stop
    // the binding.
    if (data.user) {
      await registerAccount(data.user).catch((failure) =>
        console.warn("[assistant/binding] register-user failed:", failure),
      );
    }
    toast.success(t(texts.linked));
    onDone();
    // The country code is left out, so the user's choice remains for the next time.
    edit({ step: "phone", phone: "", code: "" });
  }

  return { ...draft, fullNumber, busy, edit, submit: () => run(draft.step === "phone" ? sendCode : verify) };
}
