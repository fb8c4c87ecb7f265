import { toast } from "sonner";
import { useCountdown } from "@/core/async/useCountdown";
import { useExclusive } from "@/core/async/useExclusive";
import { resendSignupMail } from "./api";

const COOLDOWN_SECONDS = 60;

interface ResendOptions {
  words: Record<"resent" | "failed", string>;
  /** Counts the first mail as one just sent, so that the wait begins at once. */
  startsCooling?: boolean;
}

/** Sends the sign-up mail again, at most once a minute. */
export function useMailResend(email: string, { words, startsCooling }: ResendOptions) {
  const countdown = useCountdown(startsCooling ? COOLDOWN_SECONDS : 0);
  const [resending, runResend] = useExclusive();

  const resend = () =>
    runResend(async () => {
      const { error } = await resendSignupMail(email);
      if (error) return toast.error(words.failed, { description: error.message });
      toast.success(words.resent);
      countdown.start(COOLDOWN_SECONDS);
    });

  return { cooldown: countdown.secondsLeft, resending, resend };
}
