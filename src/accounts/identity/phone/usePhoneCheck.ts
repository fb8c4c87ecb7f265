/*
 * Runs the phone check as a small state machine: enter, then otp, then done, with a way back from
 * otp to enter. send and verify check the input first and then start a mutation, and the stage
 * moves forward only when that succeeds. Both requests use fullNumber, which is worked out on each
 * render from the dial code and the typed number, so neither may change between sending and
 * verifying; the page offers those fields only in the enter stage.
 */
import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { useCountdown } from "@/core/async/useCountdown";
import { currentUserId } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { digitsOf } from "../../../../supabase/functions/_shared/catalogues/plainDigits";
import { saveCountry, sendPhoneCode, verifyPhoneCode } from "./api";
import { countryOf, fullNumberOf, lacksDialCode, PHONE_DIAL_CODES } from "./dialCodes";
import { phoneRefusals, textRule, phoneTexts as texts } from "./texts";

/**
 * Counted on the typed digits, not on fullNumber, whose added dial code would make a short number
 * look longer.
 */
const MIN_PHONE_DIGITS = 6;
/**
 * Codes of four to six digits can be submitted; typeCode cuts off anything beyond.
 */
const MIN_CODE_DIGITS = 4;
const MAX_CODE_DIGITS = 6;
const RESEND_SECONDS = 60;

type Stage = { name: "enter" } | { name: "otp"; mock: boolean } | { name: "done" };

export function usePhoneCheck() {
  const t = useText(textRule);
  const [stage, setStage] = useState<Stage>({ name: "enter" });
  // Starts at +61, the first entry. lacksDialCode tests for that same code, so the two have to
  // change together.
  const [dialCode, setDialCode] = useState<string>(PHONE_DIAL_CODES[0].code);
  const [number, setNumber] = useState("");
  const [code, setCode] = useState("");
  const countdown = useCountdown();
  const fullNumber = fullNumberOf(dialCode, number);

  // Takes the title first and returns the error handler, so both mutations can share it.
  const report = (title: Text) => (error: Error) =>
    toast.error(t(title), { description: explainFailure(error, phoneRefusals) });

  const sending = useMutation({
    mutationFn: () => unwrap(sendPhoneCode(fullNumber)),
    // Also runs after a resend: the stage is set to otp again and the 60 seconds start over, while
    // a code already typed stays.
    onSuccess({ mock }) {
      setStage({ name: "otp", mock });
      countdown.start(RESEND_SECONDS);
      toast.success(t(texts.sent));
    },
    onError: report(texts.sendFailed),
  });

  const verifying = useMutation({
    // The country is written only after the code was accepted. A number such as +49 170 1234567
    // matches none of the listed dial codes, so country is undefined and the write is skipped.
    async mutationFn() {
      await unwrap(verifyPhoneCode(fullNumber, code));
      // A number that was pasted whole may be of another country than the chosen one.
      const country = countryOf(fullNumber)?.iso;
      const userId = await currentUserId();
      // The phone is bound whether or not this write succeeds.
      if (country && userId) await saveCountry(userId, country);
    },
    onSuccess() {
      setStage({ name: "done" });
      toast.success(t(texts.verifiedToast));
    },
    onError: report(texts.verifyFailed),
  });

  return {
    stage,
    dialCode,
    setDialCode,
    number,
    setNumber,
    fullNumber,
    code,
    // Keeps digits only and cuts them to length, so a pasted "12 34-567" becomes "123456".
    typeCode: (text: string) => setCode(digitsOf(text).slice(0, MAX_CODE_DIGITS)),
    secondsLeft: countdown.secondsLeft,
    busy: sending.isPending || verifying.isPending,
    send() {
      if (digitsOf(number).length < MIN_PHONE_DIGITS) toast.error(t(texts.invalidNumber));
      else if (lacksDialCode(fullNumber)) toast.error(t(texts.whichCountry));
      else sending.mutate();
    },
    verify() {
      if (code.length < MIN_CODE_DIGITS) toast.error(t(texts.enterCode));
      else verifying.mutate();
    },
    // Clears the code, as it belonged to the earlier number, but keeps that number in the field to
    // be corrected.
    changeNumber() {
      setStage({ name: "enter" });
      setCode("");
    },
  };
}
