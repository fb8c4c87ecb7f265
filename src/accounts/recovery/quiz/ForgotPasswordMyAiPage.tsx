/*
 * Lets a user recover an account on a full page by answering a quiz: identifier, questions, then a
 * verdict with either a new-password form or a way to retry. One step value decides both the body
 * and the footer button. Two mutations move it on, one fetching the quiz and one checking the
 * answers, and a failed call shows a toast. Unlike the chat, which asks one question at a time,
 * all questions are shown and submitted together.
 */
import { useMutation } from "@tanstack/react-query";
import { UserRound } from "lucide-react";
import { useId, useState } from "react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { unwrap } from "@/core/backend/outcome";
import { langCodeOf, readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Page } from "@/ui/frame/Page";
import { EmojiTile } from "../../frame/EmojiTile";
import { type Quiz, requestQuiz, submitAnswers } from "../api";
import { RECOVERY_PATHS } from "../paths";
import { answerRefusals } from "../texts";
import { QuestionsForm } from "./QuestionsForm";
import { QuizFailed, QuizPassed, type Score } from "./QuizResult";
import { quizRefusals, textRule, texts } from "./texts";

/**
 * The token exists only in the passing step, so the password form can't be reached without one.
 */
type Step =
  | { name: "identifier" }
  | { name: "quiz"; quiz: Quiz; answers: string[] }
  | { name: "result_pass"; token: string; result: Score }
  | { name: "result_fail"; result: Score };

export default function ForgotPasswordMyAiPage() {
  const t = useText(textRule);
  // The submit button sits in the page's footer, outside the form, and is tied to it by this id.
  // The identifier and quiz forms share it, which works because only one of them is rendered at a
  // time.
  const formId = useId();
  const [step, setStep] = useState<Step>({ name: "identifier" });
  // Kept apart from the step, so it is still filled in after a retry and can be handed to
  // QuizPassed as the account.
  const [identifier, setIdentifier] = useState("");

  const start = useMutation({
    mutationFn: () => unwrap(requestQuiz(identifier.trim(), langCodeOf(readsChinese(textRule)))),
    // One empty string per question, so four questions give four blanks. Each input then has a
    // value from the start, and the submit button stays disabled until none is blank.
    onSuccess: (quiz) => setStep({ name: "quiz", quiz, answers: quiz.questions.map(() => "") }),
    onError: (error) => toast.error(explainFailure(error, quizRefusals)),
  });
  const verify = useMutation({
    mutationFn: ({ quiz, answers }: { quiz: Quiz; answers: string[] }) =>
      unwrap(submitAnswers(quiz, answers)),
    // Taking the token out leaves the score and total as the result. A null token means the
    // answers were not enough, which is a normal reply and not an error.
    onSuccess: ({ token, ...result }) =>
      setStep(token ? { name: "result_pass", token, result } : { name: "result_fail", result }),
    onError(error) {
      toast.error(explainFailure(error, answerRefusals));
      // A quiz that is over can't be answered again, so the user starts from the identifier. After
      // another error the step stays, with the typed answers in it.
      if (failureCode(error) === "quiz_over") setStep({ name: "identifier" });
    },
  });

  // The two result steps get no footer button, since their own content holds the actions.
  function buttonFor(shown: Step) {
    if (shown.name === "identifier") {
      return (
        <Button type="submit" form={formId} size="lg" loading={start.isPending} disabled={!identifier.trim()}>
          {t(texts.start)}
        </Button>
      );
    }
    if (shown.name === "quiz") {
      return (
        <Button
          type="submit"
          form={formId}
          size="lg"
          loading={verify.isPending}
          disabled={shown.answers.some((answer) => !answer.trim())}
        >
          {t(texts.submitAnswers)}
        </Button>
      );
    }
  }

  return (
    <Page
      width="narrow"
      title={t(texts.title)}
      leading={<EmojiTile>🤖</EmojiTile>}
      backFallback={RECOVERY_PATHS.hub}
      footer={buttonFor(step)}
    >
      {step.name === "identifier" && (
        <Form id={formId} onSubmit={() => start.mutate()}>
          <p data-heading className="text-muted">
            {t(texts.identifierLine)}
          </p>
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
        </Form>
      )}
      {step.name === "quiz" && (
        <QuestionsForm
          id={formId}
          questions={step.quiz.questions}
          answers={step.answers}
          onAnswer={(answers) => setStep({ ...step, answers })}
          onSubmit={() => verify.mutate(step)}
        />
      )}
      {step.name === "result_pass" && (
        <QuizPassed result={step.result} token={step.token} account={identifier.trim()} />
      )}
      {step.name === "result_fail" && (
        <QuizFailed result={step.result} onRetry={() => setStep({ name: "identifier" })} />
      )}
    </Page>
  );
}
