/*
 * Shows how the quiz ended. Both outcomes share the verdict with the score; a failure offers a
 * retry or the way back to the recovery hub, while a pass adds a form that spends the token on a
 * new password. After a successful reset the user is taken to the home page.
 */
import { useMutation } from "@tanstack/react-query";
import { clsx } from "clsx";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Section } from "@/ui/frame/Section";
import { useNavigate } from "@/ui/frame/useNavigate";
import { softTone } from "@/ui/tone";
import { resetWithToken, signOutIfEnded } from "../api";
import { MIN_RESET_LENGTH, NewPasswordForm } from "../NewPasswordForm";
import { RECOVERY_PATHS } from "../paths";
import { resetRefusals } from "../texts";
import { textRule, texts } from "./texts";

export interface Score {
  score: number;
  total: number;
}

/**
 * The outcome is passed in, decided by whether a token came back; the pass mark is only displayed
 * and judges nothing here.
 */
function Verdict({ passed, score, total }: Score & { passed: boolean }) {
  const t = useText(textRule);
  // Seven tenths of the questions, rounded up: 4 questions give 2.8, so 3 are needed, and 10 give
  // exactly 7.
  const passMark = Math.ceil((total * 7) / 10);
  return (
    <div
      role="status"
      className={clsx("animate-pop-in rounded-card p-6 text-center", softTone[passed ? "success" : "danger"])}
    >
      <p data-heading className="text-title">
        {t(passed ? texts.passed : texts.failed)}
      </p>
      <p className="mt-1 text-sm tabular-nums">{t(texts.score(score, total, passMark))}</p>
    </div>
  );
}

export function QuizFailed({ result, onRetry }: { result: Score; onRetry: () => void }) {
  const t = useText(textRule);
  return (
    <>
      <Verdict passed={false} {...result} />
      <div className="grid grid-cols-2 gap-3">
        <Button onClick={onRetry}>{t(texts.tryAgain)}</Button>
        <ButtonLink to={RECOVERY_PATHS.hub} variant="secondary">
          {t(texts.anotherWay)}
        </ButtonLink>
      </div>
    </>
  );
}

interface QuizPassedProps {
  result: Score;
  token: string;
  /**
   * The identifier as typed on the first step, trimmed, which may be a number or an address.
   */
  account: string;
}

export function QuizPassed({ result, token, account }: QuizPassedProps) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const reset = useMutation({
    mutationFn: (password: string) => unwrap(resetWithToken(token, password)),
    async onSuccess() {
      toast.success(t(texts.resetDone));
      // Awaited, so the home page opens only after the sign-in service has been asked about the
      // session. A refusal comes back as a result and doesn't throw, so the navigation still
      // follows.
      await signOutIfEnded();
      navigate("/home");
    },
    // The page stays on this form with the same token, so another password can be tried.
    onError: (error) => toast.error("Reset failed", { description: explainFailure(error, resetRefusals) }),
  });
  return (
    <>
      <Verdict passed {...result} />
      <Section title={t(texts.setPassword)}>
        <NewPasswordForm
          requireBoth
          minLength={MIN_RESET_LENGTH}
          words={{
            password: t(texts.password),
            confirmation: t(texts.confirmation),
            submit: t(texts.reset),
            tooShort: t(texts.tooShort),
            mismatch: t(texts.mismatch),
          }}
          busy={reset.isPending}
          account={account}
          onSubmit={reset.mutate}
        />
      </Section>
    </>
  );
}
