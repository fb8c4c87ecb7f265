import { useMutation } from "@tanstack/react-query";
import { Bot, UserRound } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { langCodeOf, readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconTile } from "@/ui/content/IconTile";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Page } from "@/ui/frame/Page";
import { type Quiz, requestQuiz, submitAnswers } from "../api";
import { RECOVERY_PATHS } from "../paths";
import { QuestionsForm } from "./QuestionsForm";
import { QuizFailed, QuizPassed, type Score } from "./QuizResult";
import { quizRefusals, textRule, texts } from "./texts";

type Step =
  | { name: "identifier" }
  | { name: "quiz"; quiz: Quiz }
  | { name: "result_pass"; token: string; result: Score }
  | { name: "result_fail"; result: Score };

export default function ForgotPasswordMyAiPage() {
  const t = useText(textRule);
  const [step, setStep] = useState<Step>({ name: "identifier" });
  const [identifier, setIdentifier] = useState("");

  const start = useMutation({
    mutationFn: () => unwrap(requestQuiz(identifier.trim(), langCodeOf(readsChinese(textRule)))),
    onSuccess: (quiz) => setStep({ name: "quiz", quiz }),
    onError: (error) => toast.error(explainFailure(error, quizRefusals)),
  });
  const verify = useMutation({
    mutationFn: ({ quiz, answers }: { quiz: Quiz; answers: string[] }) =>
      unwrap(submitAnswers(quiz, answers)),
    onSuccess: ({ token, ...result }) =>
      setStep(token ? { name: "result_pass", token, result } : { name: "result_fail", result }),
    onError: (error) => toast.error(explainFailure(error)),
  });

  return (
    <Page
      width="narrow"
      title={t(texts.title)}
      leading={<IconTile icon={Bot} size="sm" />}
      backFallback={RECOVERY_PATHS.hub}
      // Lets the last button scroll clear of the floating buttons that a visitor has on a phone.
      bodyClassName="max-sm:pb-32"
    >
      {step.name === "identifier" && (
        <Form onSubmit={() => start.mutate()}>
          <p className="text-muted">{t(texts.identifierLine)}</p>
          <Input
            icon={UserRound}
            autoComplete="username"
            autoCapitalize="none"
            spellCheck={false}
            aria-label={t(texts.identifier)}
            placeholder={t(texts.identifier)}
            value={identifier}
            onChange={(event) => setIdentifier(event.target.value)}
          />
          <Button type="submit" size="lg" block loading={start.isPending} disabled={!identifier.trim()}>
            {t(texts.start)}
          </Button>
        </Form>
      )}
      {step.name === "quiz" && (
        <QuestionsForm
          questions={step.quiz.questions}
          busy={verify.isPending}
          onSubmit={(answers) => verify.mutate({ quiz: step.quiz, answers })}
        />
      )}
      {step.name === "result_pass" && <QuizPassed result={step.result} token={step.token} />}
      {step.name === "result_fail" && (
        <QuizFailed result={step.result} onRetry={() => setStep({ name: "identifier" })} />
      )}
    </Page>
  );
}
