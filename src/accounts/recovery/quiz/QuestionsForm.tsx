import { useState } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import type { Quiz } from "../api";
import { textRule, texts } from "./texts";

interface QuestionsFormProps {
  questions: Quiz["questions"];
  busy: boolean;
  onSubmit: (answers: string[]) => void;
}

export function QuestionsForm({ questions, busy, onSubmit }: QuestionsFormProps) {
  const t = useText(textRule);
  const [answers, setAnswers] = useState(() => questions.map(() => ""));
  return (
    <Form onSubmit={() => onSubmit(answers)} className="gap-3">
      <p className="mb-1 text-muted">{t(texts.quizLine)}</p>
      {questions.map(({ id, question }, index) => (
        <Card key={id}>
          <Field
            className="gap-3"
            label={
              <span className="flex items-start gap-2 text-fg">
                <Badge variant="accent">Q{index + 1}</Badge> {question}
              </span>
            }
          >
            <Input
              autoComplete="off"
              placeholder={t(texts.answer)}
              value={answers[index]}
              onChange={(event) => setAnswers(answers.with(index, event.target.value))}
            />
          </Field>
        </Card>
      ))}
      <Button
        type="submit"
        size="lg"
        block
        loading={busy}
        disabled={answers.some((answer) => !answer.trim())}
      >
        {t(texts.submitAnswers)}
      </Button>
    </Form>
  );
}
