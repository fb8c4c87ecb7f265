import { useEffect, useState } from "react";
import { toast } from "sonner";
import { usePoll } from "@/core/async/poll";
import { useCountdown } from "@/core/async/useCountdown";
import { useExclusive } from "@/core/async/useExclusive";
import { useText } from "@/core/language/useText";
import { checkVerified, resendSignupMail } from "./api";
import { texts } from "./texts";

const POLL_MS = 3000;
const GIVE_UP_MS = 10 * 60_000;
const RESEND_COOLDOWN_SECONDS = 60;

/** Waits for the link of a sign-up mail that has just been sent. */
export function useVerificationWait(email: string, onVerified: () => void) {
  const t = useText("zhOnly");
  const [polling, setPolling] = useState(true);
  const { secondsLeft: cooldown, start: startCooldown } = useCountdown(RESEND_COOLDOWN_SECONDS);
  const [checking, runCheck] = useExclusive();
  const [resending, runResend] = useExclusive();

  usePoll(
    async (stopped) => {
      if ((await checkVerified(email)) && !stopped.aborted) onVerified();
    },
    polling ? POLL_MS : null,
  );

  useEffect(() => {
    if (!polling) return;
    const timer = setTimeout(() => setPolling(false), GIVE_UP_MS);
    return () => clearTimeout(timer);
  }, [polling]);

  const check = () =>
    runCheck(async () => {
      if (await checkVerified(email)) return onVerified();
      toast(t(texts.notYet), { description: t(texts.clickLinkFirst) });
      setPolling(true);
    });

  const resend = () =>
    runResend(async () => {
      const { error } = await resendSignupMail(email);
      if (error) return toast.error(t(texts.resendFailed), { description: error.message });
      toast.success(t(texts.resent));
      startCooldown(RESEND_COOLDOWN_SECONDS);
    });

  return { polling, checking, check, cooldown, resending, resend };
}
