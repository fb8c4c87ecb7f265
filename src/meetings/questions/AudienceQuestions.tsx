import { useQuery } from "@tanstack/react-query";
import { MessageCircleQuestion, SendHorizontal } from "lucide-react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { reloadQueries } from "@/core/backend/queryClient";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { Card } from "@/ui/content/Card";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { LONGEST_MEETING } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { sessionRefusals } from "../session/texts";
import { questionsQuery, submitQuestion } from "./api";
import { textRule, texts } from "./texts";

const SHORTEST = 2;

export function AskedQuestions({ sessionId }: { sessionId: string }) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  const query = useQuery(questionsQuery(sessionId));
  return (
    <QueryView query={query} empty={<EmptyState icon={MessageCircleQuestion} title={t(texts.askHost)} />}>
      {(questions) =>
        questions.map(({ id, question_text, created_at }) => (
          <Card key={id}>
            <p dir="auto" className="wrap-anywhere">
              {question_text}
            </p>
            <p className="mt-1 text-muted text-xs tabular-nums">{formatDate(created_at, "time")}</p>
          </Card>
        ))
      }
    </QueryView>
  );
}

interface QuestionFormProps {
  sessionId: string;
  draft: string;
  onDraftChange: (draft: string) => void;
}

export function QuestionForm({ sessionId, draft, onDraftChange }: QuestionFormProps) {
  const t = useText(textRule);
  const submit = useExclusiveMutation({
    mutationFn: (question: string) => submitQuestion(sessionId, question),
    onSuccess({ cluster_count }) {
      toast.success(t(texts.submitted(cluster_count)));
      onDraftChange("");
      void reloadQueries(questionsQuery(sessionId).queryKey);
    },
    onError: (error) =>
      toast.error(t(texts.submitFailed), { description: explainFailure(error, sessionRefusals) }),
  });

  return (
    <Form className="w-full" onSubmit={() => submit.mutate(draft.trim())}>
      <div className="flex gap-2">
        <Input
          aria-label={t(texts.askHost)}
          placeholder={t(texts.placeholder)}
          maxLength={LONGEST_MEETING.question}
          value={draft}
          onChange={(event) => onDraftChange(event.target.value)}
          className="min-w-0 flex-1"
        />
        <IconButton
          type="submit"
          variant="primary"
          label={t(texts.send)}
          icon={SendHorizontal}
          loading={submit.isPending}
          disabled={draft.trim().length < SHORTEST}
        />
      </div>
    </Form>
  );
}
