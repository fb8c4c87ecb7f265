import { toast } from "sonner";
import { useCountdown } from "@/core/async/useCountdown";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { resendSignupMail } from "./api";

/** The backend sends one mail a minute to an address. */
export const MAIL_COOLDOWN_SECONDS = 60;

interface ResendOptions {
  words: Record<"resent" | "failed", string>;
}

/** Sends a sign-up mail that has just gone out again, at most once a minute. */
export function useMailResend(email: string, { words }: ResendOptions) {
  const countdown = useCountdown(MAIL_COOLDOWN_SECONDS);
  const [resending, runResend] = useExclusive();

  const resend = () =>
    runResend(async () => {
      const { error } = await resendSignupMail(email);
      if (error) return toast.error(words.failed, { description: explainFailure(error) });
      toast.success(words.resent);
      countdown.start(MAIL_COOLDOWN_SECONDS);
    });

  return { cooldown: countdown.secondsLeft, resending, resend };
}
