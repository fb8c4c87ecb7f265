/*
 * Shows all quiz questions at once, each in a card with its own input. The answers belong to the
 * page, which passes them in and receives a new array on each keystroke. The id lets the page's
 * footer button submit this form from outside.
 */
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import type { Quiz } from "../api";
import { textRule, texts } from "./texts";

interface QuestionsFormProps {
  id: string;
  questions: Quiz["questions"];
  answers: string[];
  onAnswer: (answers: string[]) => void;
  onSubmit: () => void;
}

/**
 * Answers match questions by position, so both arrays must keep the same order and length. The
 * with method copies: setting index 1 of ["a", "", ""] to "b" gives ["a", "b", ""], leaving the
 * old array untouched.
 */
export function QuestionsForm({ id: formId, questions, answers, onAnswer, onSubmit }: QuestionsFormProps) {
  const t = useText(textRule);
  return (
    <Form id={formId} onSubmit={onSubmit} className="gap-3">
      <p data-heading className="mb-1 text-muted">
        {t(texts.quizLine)}
      </p>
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
              onChange={(event) => onAnswer(answers.with(index, event.target.value))}
            />
          </Field>
        </Card>
      ))}
    </Form>
  );
}
