import { useMutation } from "@tanstack/react-query";
import { clsx } from "clsx";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { unwrap } from "@/core/backend/outcome";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/Button";
import { ButtonLink } from "@/ui/ButtonLink";
import { Section } from "@/ui/Section";
import { softTone } from "@/ui/tone";
import { resetWithToken, signOutEverywhere } from "../api";
import { NewPasswordForm } from "../NewPasswordForm";
import { RECOVERY_PATHS } from "../paths";
import { texts } from "./texts";

const MIN_LENGTH = 8;

interface QuizResultProps {
  /** Null when the quiz was failed. */
  token: string | null;
  score: number;
  total: number;
  onRetry: () => void;
}

export function QuizResult({ token, score, total, onRetry }: QuizResultProps) {
  const t = useText("zhAndTw");
  const passMark = Math.ceil((total * 7) / 10);
  return (
    <>
      <div
        role="status"
        className={clsx(
          "animate-pop-in rounded-card p-6 text-center",
          softTone[token ? "success" : "danger"],
        )}
      >
        <p className="text-title">{t(token ? texts.passed : texts.failed)}</p>
        <p className="mt-1 text-sm tabular-nums">{t(texts.score(score, total, passMark))}</p>
      </div>
      {token ? (
        <PasswordStep token={token} />
      ) : (
        <div className="grid grid-cols-2 gap-3">
          <Button onClick={onRetry}>{t(texts.tryAgain)}</Button>
          <ButtonLink to={RECOVERY_PATHS.hub} variant="secondary">
            {t(texts.anotherWay)}
          </ButtonLink>
        </div>
      )}
    </>
  );
}

function PasswordStep({ token }: { token: string }) {
  const t = useText("zhAndTw");
  const navigate = useNavigate();
  const reset = useMutation({
    mutationFn: (password: string) => unwrap(resetWithToken(token, password)),
    async onSuccess() {
      toast.success(t(texts.resetDone));
      await signOutEverywhere();
      navigate("/home");
    },
    onError: (error) => toast.error(error.message || "Reset failed"),
  });
  return (
    <Section title={t(texts.setPassword)}>
      <NewPasswordForm
        requireBoth
        minLength={MIN_LENGTH}
        words={{
          password: t(texts.password),
          confirmation: t(texts.confirmation),
          submit: t(texts.reset),
          tooShort: t(texts.tooShort),
          mismatch: t(texts.mismatch),
        }}
        busy={reset.isPending}
        onSubmit={reset.mutate}
      />
    </Section>
  );
}
