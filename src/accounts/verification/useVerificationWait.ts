import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { resendTexts } from "./resendTexts";
import { texts } from "./texts";
import { useEmailVerificationPoll } from "./useEmailVerificationPoll";
import { useMailResend } from "./useMailResend";

/** Waits for the link of a sign-up mail that has just been sent. */
export function useVerificationWait(email: string, onVerified: () => void) {
  const t = useText();
  const { timedOut, checking, checkNow, pollAgain } = useEmailVerificationPoll(email, onVerified);
  const mail = useMailResend(email, {
    words: { resent: t(resendTexts.onItsWay), failed: t(resendTexts.resendFailed) },
  });

  const check = () =>
    checkNow(() => {
      toast(t(texts.notYet), { description: t(texts.clickLinkFirst) });
      pollAgain();
    });

  return { polling: !timedOut, checking, check, ...mail };
}
